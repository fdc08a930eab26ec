using Kobura.Engine;

namespace Kobura.Game.Places;

public sealed class ShownWhen : Component
{
    private const float CheckSeconds = 1f;
    private float _secondsUntilCheck;

    public Func<bool> Condition { get; set; } = static () => true;

    /// <summary>Must not be the component's own object: while that is hidden, the condition isn't checked.</summary>
    public SceneObject Shown { get; set; } = null!;

    protected override void OnEnable() => Check();

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck <= 0f)
        {
            Check();
        }
    }

    private void Check()
    {
        _secondsUntilCheck = CheckSeconds;
        Shown.ActiveSelf = Condition();
    }
}
