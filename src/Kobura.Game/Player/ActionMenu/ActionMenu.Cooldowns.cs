using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>Pauses between repeated actions. They end with the map.</summary>
public sealed partial class ActionMenu
{
    private readonly HashSet<Cooldown> _cooling = [];

    public bool IsCooling(Cooldown what) => _cooling.Contains(what);

    /// <summary>
    /// Starts a pause, at whose end the player may read a text. False, with a text for the player, while the one before
    /// still runs.
    /// </summary>
    public bool Cool(Cooldown what, float seconds, string ready = "", string refusal = "Cooldown")
    {
        if (!_cooling.Add(what))
        {
            Tell(refusal);
            return false;
        }

        StartRoutine(End());
        return true;

        IEnumerable<Wait> End()
        {
            yield return Wait.Seconds(seconds);
            _cooling.Remove(what);
            Tell(ready);
        }
    }

    private static void Tell(string text)
    {
        if (text.Length > 0)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(text);
        }
    }
}
