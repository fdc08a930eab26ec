/*
 * Places three students on the hill and keeps them moving for as long as the scene lasts. Come
 * waits until people can be built, adds the students one by one, and then starts two endless
 * routines: Chat for the pair and WaitAround for the one standing alone. Both use Greet to turn a
 * student to the camera for a moment.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Intro;
using Kobura.Stage.People;

namespace Kobura.Game.Start;

/// <summary>Students beside the buttons of the first screen. They appear after the first frame, so that it isn't delayed.</summary>
internal sealed class WaitingStudents : Component
{
    private const float EyeHeightMetres = 1.15f;

    private static readonly string[] Speeches = ["talk", "talk-lively", "explain", "talk-quiet"];
    /// <summary>
    /// "listen" is listed twice, so it comes up in half of the picks.
    /// </summary>
    private static readonly string[] Answers = ["listen", "listen", "laugh", "nod"];
    private static readonly string[] Pastimes = ["idle-8", "idle-10", "idle-6", "scratch-head", "idle-3", "idle-5", "idle-16"];

    protected override void OnStart() => StartRoutine(Come());

    private IEnumerable<Wait> Come()
    {
        // The first wait ends before the first frame is drawn, so a second one is needed.
        yield return Wait.Frame;
        yield return Wait.Frame;
        yield return Wait.For(World.Get<PeopleWorkshop>().Rehearsal);
        // A wait after each of the first two students spreads the work of building them over
        // several frames.
        var first = Add(0, 2.65f, 4.6f, 158f);
        yield return Wait.Frame;
        var second = Add(5, 3.7f, 5f, 238f);
        yield return Wait.Frame;
        var lone = Add(8, -3.05f, 4.8f, 152f);
        StartRoutine(Chat(first, second));
        StartRoutine(WaitAround(lone));
    }

    private SceneObject Add(int number, float x, float z, float yaw)
    {
        var student = Object.AddChild("Student", SchoolHill.GroundAt(x, z), new Vector3(0f, yaw, 0f));
        PersonBuilder.Build(student, Students.Look(number));
        return student;
    }

    /// <summary>
    /// The two swap roles after each turn, which lasts from 3.8 to just under 4.8 seconds. Every
    /// fifth turn ends with a wave from the listener: the second student in turn 5 and, because of
    /// the swaps, the first in turn 10.
    /// </summary>
    private IEnumerable<Wait> Chat(SceneObject speaker, SceneObject listener)
    {
        yield return Wait.Run(Greet(speaker, "wave"));
        for (int turn = 1; ; turn++)
        {
            // Set anew in each turn, because Greet leaves the gaze of the student who waved on the
            // camera.
            LookAt(speaker, listener);
            LookAt(listener, speaker);
            speaker.Get<Animator>()!.Play(Any(Speeches));
            speaker.Get<Face>()!.Speak(3f);
            listener.Get<Animator>()!.Play("listen");
            yield return Wait.Seconds(2.2f + World.Random.NextSingle());
            listener.Get<Animator>()!.Play(Any(Answers));
            yield return Wait.Seconds(1.6f);
            if (turn % 5 == 0)
            {
                yield return Wait.Run(Greet(listener, "wave"));
            }

            (speaker, listener) = (listener, speaker);
        }
    }

    /// <summary>
    /// Plays a pastime for 4 to just under 7 seconds and greets the viewer after every third one.
    /// </summary>
    private IEnumerable<Wait> WaitAround(SceneObject student)
    {
        yield return Wait.Run(Greet(student, "cheer"));
        for (int turn = 1; ; turn++)
        {
            // Lets go of the camera, at which Greet made the student look.
            student.Get<Face>()!.GazeTarget = null;
            student.Get<Animator>()!.Play(Any(Pastimes));
            yield return Wait.Seconds(4f + (3f * World.Random.NextSingle()));
            if (turn % 3 == 0)
            {
                yield return Wait.Run(Greet(student, "wave-both"));
            }
        }
    }

    /// <summary>
    /// Needs a camera in the world, which the scene adds before the students. The wait of 2.6
    /// seconds gives the movement time before the caller plays the next one.
    /// </summary>
    private static IEnumerable<Wait> Greet(SceneObject student, string movement)
    {
        var viewer = student.World.All<Camera>()[0];
        student.Get<Face>()!.GazeTarget = () => viewer.Transform.Position;
        student.Get<Face>()!.Express("happy", 2f);
        student.Get<Animator>()!.Play(movement);
        yield return Wait.Seconds(2.6f);
    }

    /// <summary>
    /// The other student's position is on the ground, so the target is raised to the height of the
    /// eyes. As a function, it reads the position at each call.
    /// </summary>
    private static void LookAt(SceneObject student, SceneObject other) =>
        student.Get<Face>()!.GazeTarget = () => other.Transform.Position + (Vector3.UnitY * EyeHeightMetres);

    /// <summary>
    /// The upper bound of Next is exclusive, so each index fits; the list must not be empty.
    /// </summary>
    private string Any(string[] names) => names[World.Random.Next(names.Length)];
}
