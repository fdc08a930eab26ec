using Kobura.Engine;

namespace Kobura.Game.Places;

public sealed class ShownWhen : Component
{
    private const float AskEvery = 1f;
    private float _untilAsked;

    public Func<bool> Condition { get; set; } = static () => true;

    /// <summary>Must not be the component's own object, which would end the checks.</summary>
    public SceneObject Shown { get; set; } = null!;

    protected override void OnEnable() => Ask();

    protected override void OnFrame(float seconds)
    {
        _untilAsked -= seconds;
        if (_untilAsked <= 0f)
        {
            Ask();
        }
    }

    private void Ask()
    {
        _untilAsked = AskEvery;
        Shown.ActiveSelf = Condition();
    }
}
