using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>Lets a girl stand as for a picture.</summary>
public sealed class Poser : Component
{
    private static readonly string[] Poses = ["pose-peace", "pose-heart", "pose-wink", "pose-hero", "pose-cheeks", "pose-book", "pose-magic", "pose-thumb"];

    private int _next;

    /// <summary>Takes the next pose, until she walks on.</summary>
    public void Next() => Object.Get<Animator>()?.Play(Poses[_next++ % Poses.Length]);
}
