using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>The clothes of an avatar, as all players in the room see them.</summary>
public sealed class SharedLook : Component
{
    private const float Pause = 0.5f;

    // Limits the changes by another player, since each new look costs time to build.
    private readonly RateLimit _changes = new(pauseSeconds: 6, atOnce: 5);

    private Routine? _changing;
    private string _told = "";
    private float _since;
    private bool _mayDiffer;

    public static IReadOnlyCollection<object?> Own => [AvatarStyle.Played.Mine()];

    /// <summary>Changes beyond the rate limit wait, and only the last of them is shown.</summary>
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
