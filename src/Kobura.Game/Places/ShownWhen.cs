using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>
/// Shows something only while a condition holds: in one edition, to administrators, by night. It asks again every now
/// and then, so that it follows changes.
/// </summary>
public sealed class ShownWhen : Component
{
    private const float AskEvery = 1f;
    private float _untilAsked;

    public Func<bool> Condition { get; set; } = static () => true;

    /// <summary>What is switched; it must not be the component's own object.</summary>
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
