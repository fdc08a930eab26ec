using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>
/// Something that an avatar can do. Each avatar has its own, with its own pauses. Its messages show only on the machine that plays the
/// avatar.
/// </summary>
public abstract class AvatarPart : Component
{
    // Seconds to which the skill shortens a pause at most: a blaster or a sword keeps its own pace.
    private const float ShortestPause = 1f;

    // What can't be done again yet, with the whole seconds of its pause.
    private readonly Dictionary<string, int> _resting = [];

    protected ThirdPersonCharacter Body => Object.GetOrAdd<ThirdPersonCharacter>();

    protected Engagements Engagements => Engagements.Of(Object);

    /// <summary>True for the avatar of the player at this machine.</summary>
    protected bool IsOwn => Object.Get<Avatar>()?.IsOwn == true;

    protected void Tell(string text)
    {
        if (IsOwn && text.Length > 0)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(text);
        }
    }

    protected void Tell(string text, MotionTextManager.DoColor color)
    {
        const int Size = 40;
        if (IsOwn)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(text, color, SILENT_MODE: false, Size);
        }
    }

    /// <summary>
    /// Starts a pause in which the same can't be done again, at whose end the player may read a text. False, with a text for the
    /// player, while the one before still runs.
    /// </summary>
    /// <param name="refusal">That text; without it the player reads how long the pause is.</param>
    protected bool Rest(float seconds, string ready = "", string? refusal = null, [CallerMemberName] string what = "")
    {
        seconds = Skill.ShortPauses.IsOwned ? MathF.Max(seconds / 4f, MathF.Min(seconds, ShortestPause)) : seconds;
        if (!_resting.TryAdd(what, (int)MathF.Ceiling(seconds)))
        {
            Tell(refusal ?? Refusal(what));
            return false;
        }

        StartRoutine(End());
        return true;

        IEnumerable<Wait> End()
        {
            yield return Wait.Seconds(seconds);
            _resting.Remove(what);
            Tell(ready);
        }
    }

    protected bool IsResting(string what) => _resting.ContainsKey(what);

    /// <summary>Tells how long the pause is in which that can't be done again.</summary>
    protected string Refusal(string what) => $"Wait a moment: the pause takes {_resting[what]} s";
}
