using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Resources.Intro;

namespace Kobura.Game.Interface;

/// <summary>Students who wait beside the panels of the first screen. They come after the first picture, so that it isn't late.</summary>
internal sealed class WaitingStudents : Component
{
    private static readonly (int Number, float X, float Z, float Yaw, string Movement)[] Places =
    [
        (0, 2.5f, 4.6f, 200f, "wave"), (5, 3.75f, 5.3f, 232f, "idle-2"), (8, -2.95f, 4.8f, 152f, "cheer"),
    ];

    protected override void OnStart() => StartRoutine(Come());

    private IEnumerable<Wait> Come()
    {
        // The first frame goes on here before it is drawn.
        yield return Wait.Frame;
        yield return Wait.Frame;
        foreach (var (number, x, z, yaw, movement) in Places)
        {
            var student = Object.AddChild("Student", SchoolHill.On(x, z), new Vector3(0f, yaw, 0f));
            PersonBuilder.Build(student, Students.Look(number));
            student.Get<Animator>()!.Play(movement);
            student.Get<Face>()!.Express("happy");
        }
    }
}
