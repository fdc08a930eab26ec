/*
 * Sets up a three-bone skeleton for animation tests, with an Animator only if a callback fills its
 * controller. Hold makes clips for that controller, XDegrees reads the resulting pose and LogLines
 * gathers what the world logs. The user disposes of the puppet, and its world with it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.EngineTests.Animation;

/// <summary>A hip with a leg a metre below it and an arm a metre above it, in a world of its own.</summary>
internal sealed class Puppet : IDisposable
{
    public Puppet(Action<AnimatorController>? setUp = null)
    {
        World = new World(log: new Log { Write = LogLines.Add });
        Object = World.Create("puppet");
        var bones = Object.Add<Skeleton>();
        var hip = bones.AddBone("Hip", null, Vector3.Zero, Quaternion.Identity, Matrix4x4.Identity);
        bones.AddBone("Leg", hip, -Vector3.UnitY, Quaternion.Identity, Matrix4x4.Identity);
        bones.AddBone("Arm", hip, Vector3.UnitY, Quaternion.Identity, Matrix4x4.Identity);
        if (setUp is not null)
        {
            var controller = new AnimatorController();
            setUp(controller);
            Animator = Object.Add<Animator>(a => a.Controller = controller);
        }
    }

    public List<string> LogLines { get; } = [];

    public World World { get; }

    public SceneObject Object { get; }

    /// <summary>
    /// Null at run time, despite its type, if no set-up was given.
    /// </summary>
    public Animator Animator { get; } = null!;

    /// <summary>
    /// One key at the start and a length of 1 give a looping clip that stays in one pose.
    /// </summary>
    public static Clip Hold(string name, params (string Bone, float Degrees)[] bones)
    {
        var clip = new Clip(name, loops: true) { Length = 1f };
        foreach (var (bone, degrees) in bones)
        {
            clip.Rotate(bone, 0f, Angles.ToRotation(degrees, 0f, 0f));
        }

        return clip;
    }

    /// <summary>
    /// The difference from 0 turns an angle like 340 into -20, and rounding to one decimal lets
    /// tests compare exactly.
    /// </summary>
    public float XDegrees(string bone) =>
        MathF.Round(Angles.Difference(0f, Object.Get<Skeleton>()![bone]!.LocalAngles.X), 1);

    public void Dispose() => World.Dispose();
}
