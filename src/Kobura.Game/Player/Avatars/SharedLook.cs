using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>What an avatar wears and holds, for everybody in the room. Others see changes soon.</summary>
public sealed class SharedLook : Component
{
    /// <summary>Seconds to wait, so that quick changes are sent together.</summary>
    private const float Pause = 0.5f;

    // Each new look of another player has to be sewn here.
    private readonly RateLimit _changes = new(6, atOnce: 5);

    private Routine? _changing;
    private string _told = "";
    private float _since;
    private bool _mayDiffer;

    /// <summary>What the others are told of the own avatar when it enters.</summary>
    public static IReadOnlyCollection<object?> Own => [AvatarStyle.Played.Mine()];

    /// <summary>Shows what another player wears now, soon; of quick changes only the last one.</summary>
    internal void Show(string look)
    {
        _changing?.Stop();
        _changing = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Until(() => _changes.Take(World.Time.RealNow));
            AvatarStyle.Show(Object, look);
        }
    }

    protected override void OnStart()
    {
        Enabled = Object.Get<NetView>() is { IsMine: true };
        if (Enabled)
        {
            _told = AvatarStyle.Played.Mine();
            SaveGame.Instance.LookChanged += Note;
        }
    }

    protected override void OnDestroy()
    {
        if (SaveGame.Exists)
        {
            SaveGame.Instance.LookChanged -= Note;
        }
    }

    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        if (!_mayDiffer || _since < Pause)
        {
            return;
        }

        _since = 0f;
        string now = AvatarStyle.Played.Mine();
        _mayDiffer = now != _told && !World.Do(new ChangeClothes(now));
        _told = _mayDiffer ? _told : now;
    }

    private void Note() => _mayDiffer = true;
}
