using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Places;

namespace Kobura.Game.Interface;

/// <summary>Lets a person's steps sound, as the ground under them does.</summary>
public sealed class Footsteps : Component, IClipEvents
{
    private const float Heard = 12f;
    private const int Variants = 4;

    public float Volume { get; set; } = 0.5f;

    public void OnClipEvent(string name, string argument)
    {
        if (name == "DoFootStepsSound" && IsHeard())
        {
            string sound = $"step_{FloorKind.At(World, Transform.Position)}_{World.Random.Next(Variants) + 1}";
            AudioManagerArchive.Instance.PlayAt(sound, Transform.Position, Volume);
        }
    }

    /// <summary>To look at the ground costs too much for steps that nobody hears.</summary>
    private bool IsHeard() =>
        World.First<Camera>() is { } camera && Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < Heard * Heard;
}
