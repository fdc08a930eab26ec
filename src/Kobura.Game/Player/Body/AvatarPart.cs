/*
 * Gives abilities their common tools: access to the body and engagements, texts for the own
 * player, and pauses between uses. StartPause both tests and starts a pause, and a routine removes
 * it when its time is over.
 */
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>Base of the components for a person's abilities.</summary>
public abstract class AvatarPart : Component
{
    private const float LeastShortenedPauseSeconds = 1f;

    /// <summary>
    /// The key is the name of the method that called StartPause, unless the caller passes another.
    /// The value, rounded up, serves the refusal text; the routine waits the exact time.
    /// </summary>
    private readonly Dictionary<string, int> _pauseSeconds = [];

    protected ThirdPersonCharacter Body => Object.GetOrAdd<ThirdPersonCharacter>();

    protected Engagements Engagements => Engagements.Of(Object);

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
        const int TextSize = 40;
        if (IsOwn)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(text, color, SILENT_MODE: false, TextSize);
        }
    }

    /// <summary>False, with a text for the player, if the action's last pause still runs.</summary>
    /// <param name="ready">The text at the end of the pause.</param>
    protected bool StartPause(float seconds, string ready = "", string? refusal = null, [CallerMemberName] string what = "")
    {
        // With the skill, a pause is a quarter as long but isn't cut below 1 s: 20 s becomes 5 s,
        // 2 s becomes 1 s, and 0.6 s stays.
        seconds = Skill.ShortPauses.IsOwned ? MathF.Max(seconds / 4f, MathF.Min(seconds, LeastShortenedPauseSeconds)) : seconds;
        if (!_pauseSeconds.TryAdd(what, (int)MathF.Ceiling(seconds)))
        {
            Tell(refusal ?? Refusal(what));
            return false;
        }

        StartRoutine(End());
        return true;

        IEnumerable<Wait> End()
        {
            yield return Wait.Seconds(seconds);
            _pauseSeconds.Remove(what);
            Tell(ready);
        }
    }

    protected bool IsPauseRunning(string what) => _pauseSeconds.ContainsKey(what);

    /// <summary>
    /// Call it only while this pause runs, as the lookup throws for an unknown key.
    /// </summary>
    protected string Refusal(string what) => $"Wait a moment: the pause takes {_pauseSeconds[what]} s";
}
