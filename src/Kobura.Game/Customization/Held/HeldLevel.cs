using Kobura.Engine;

namespace Kobura.Game.Customization;

/// <summary>A thing that stays level however the hand turns, such as a pot.</summary>
internal sealed class HeldLevel : Component
{
    protected override void OnLateFrame(float seconds) => Transform.Rotation = Angles.ToRotation(0f, Transform.WorldAngles.Y, 0f);
}
