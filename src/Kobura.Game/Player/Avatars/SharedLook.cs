/*
 * Sends the own avatar's look when it changes and shows looks that arrive. LookChanged only sets a
 * flag; OnFrame later compares the look with the last accepted one and sends it through World.Do.
 * Show works apart from that and delays arriving looks by a rate limit.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

public sealed class SharedLook : Component
{
    private const float SendPauseSeconds = 0.5f;

    private readonly RateLimit _changes = new(pauseSeconds: 6, atOnce: 5);

    private Routine? _changing;
    private string _sentLook = "";
    private float _secondsSinceSending;
    private bool _mayDiffer;

    public static IReadOnlyCollection<object?> OwnAvatarData => [AvatarStyle.Current.OwnLook()];

    internal void Show(string look)
    {
        // A newer look replaces one that still waits for the rate limit, so an outdated look isn't
        // shown after it.
        _changing?.Stop();
        _changing = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Until(() => _changes.TryTake(World.Time.RealNow));
            AvatarStyle.Show(Object, look);
        }
    }

    protected override void OnStart()
    {
        Enabled = Object.Get<NetView>() is { IsMovedHere: true };
        if (Enabled)
        {
            _sentLook = AvatarStyle.Current.OwnLook();
            SaveGame.Instance.LookChanged += MarkChanged;
        }
    }

    protected override void OnDestroy()
    {
        if (SaveGame.Exists)
        {
            SaveGame.Instance.LookChanged -= MarkChanged;
        }
    }

    protected override void OnFrame(float seconds)
    {
        _secondsSinceSending += seconds;
        if (!_mayDiffer || _secondsSinceSending < SendPauseSeconds)
        {
            return;
        }

        _secondsSinceSending = 0f;
        string now = AvatarStyle.Current.OwnLook();
        // A refused send leaves the flag set and _sentLook unchanged, so the next try follows
        // after another 0.5 s.
        _mayDiffer = now != _sentLook && !World.Do(new ChangeClothes(now));
        _sentLook = _mayDiffer ? _sentLook : now;
    }

    private void MarkChanged() => _mayDiffer = true;
}
