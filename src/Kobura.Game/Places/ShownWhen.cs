using Kobura.Engine;

namespace Kobura.Game.Places;

public sealed class ShownWhen : Component
{
    /// <summary>Seconds between two checks of <see cref="Condition"/>.</summary>
    private const float AskEvery = 1f;
    private float _untilAsked;

    public Func<bool> Condition { get; set; } = static () => true;

    /// <summary>The object that is shown or hidden; it must not be the component's own object.</summary>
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
