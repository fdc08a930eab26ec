using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;

namespace Kobura.Game.Interface;

/// <summary>Lets a person's steps sound, as the ground under them does, and the strokes of who swims.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Footsteps : Component, IClipEvents
{
    private const float Heard = 12f;
    private const int Variants = 4;

    private int _last;

    public float Volume { get; set; } = 0.5f;

    public void OnClipEvent(string name, string argument)
    {
        if (name is "DoFootStepsSound" or "DoSwimmingSoundEffect" && IsHeard())
        {
            string kind = name == "DoSwimmingSoundEffect" ? "swimSound" : "step_" + FloorKind.At(World, Transform.Position);

            // Never the same one twice running.
            _last = (_last + 1 + World.Random.Next(Variants - 1)) % Variants;
            AudioManagerArchive.Instance.PlayAt($"{kind}_{_last + 1}", Transform.Position, Volume);
        }
    }

    /// <summary>To look at the ground costs too much for steps that nobody hears.</summary>
    private bool IsHeard() =>
        World.First<Camera>() is { } camera && Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < Heard * Heard;
}
