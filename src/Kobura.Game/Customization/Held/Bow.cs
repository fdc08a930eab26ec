using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization;

/// <summary>The bow of an instrument at the shoulder. It lies on the strings while the hand moves it.</summary>
internal sealed class Bow : Component
{
    private static readonly Vector3 BowedPoint = new(0f, 0.04f, 0.042f);

    protected override void OnLateFrame(float seconds)
    {
        if (Object.GetAbove<Skeleton>()?["RightHand"] is { } hand && Object.GetAbove<Equipment>()?.At("Shoulder")?.Transform is { } instrument)
        {
            var palm = hand.Point(Equipment.Palm("RightHand"));
            var along = Vector3.Normalize(instrument.Point(BowedPoint) - palm);

            // The hair of the bow faces the strings.
            var down = -instrument.Direction(Vector3.UnitZ);
            Transform.SetPositionAndRotation(palm, Angles.Look(down - (along * Vector3.Dot(down, along)), along));
        }
    }
}
