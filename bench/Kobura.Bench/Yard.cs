using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;

namespace Kobura.Bench;

/// <summary>The school yard with students, seen from one side.</summary>
internal sealed class Yard : IDisposable
{
    public const int Students = 30;

    private const int Frames = 30;

    private readonly string _folder = Path.Combine(Path.GetTempPath(), "kobura-bench");

    public Yard(Quality quality, int students = Students)
    {
        Game = new GameComposition(_folder);
        var world = Game.World;
        world.Get<Graphics>().Quality = quality;
        world.EnterScene("Quessa_QZ");
        for (int i = 0; i < students; i++)
        {
            var at = new Vector3((i % 6 * 2.2f) - 5.5f, 0f, 8f + (i / 6 * 3f));
            var student = world.Spawn("people/student", at, Angles.ToRotation(0f, 180f + (i * 37f % 60f) - 30f, 0f));
            student.Get<Animator>()!.Play("walk", blend: 0f, time: i * 0.13f);
        }

        world.Create("Viewer").Add<Camera>(static c => c.Order = 1000).Transform.SetPositionAndRotation(new Vector3(1.5f, 2.4f, 1f), Angles.ToRotation(7f, -4f, 0f));
        Window = new GameWindow(world, new WindowSettings());

        // Faces are made after the bodies, so several frames are needed.
        for (int i = 0; i < 5; i++)
        {
            Game.FinishModels();
            Window.Step(1f / 30f);
        }
    }

    public GameComposition Game { get; }

    public GameWindow Window { get; }

    /// <summary>Gives workers time for the school's first tasks, which would be measured too.</summary>
    public void Settle()
    {
        for (int i = 0; i < 400; i++)
        {
            Window.Step(1f / 30f);
            Thread.Sleep(10);
        }
    }

    /// <summary>Shows enough frames to compile all shader programs for the view.</summary>
    public void SettleView()
    {
        for (int i = 0; i < 200; i++)
        {
            Window.Step(1f / 30f);
            Window.Draw();
        }
    }

    /// <summary>Milliseconds of the shortest of some frames: other work on the machine only makes them longer.</summary>
    public double ShortestFrame(bool isDrawn = true)
    {
        double best = double.MaxValue;
        for (int i = -10; i < Frames; i++)
        {
            long began = Stopwatch.GetTimestamp();
            Window.Step(1f / 30f);
            if (isDrawn)
            {
                Window.Draw();
            }

            best = i < 0 ? best : Math.Min(best, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }

        return best;
    }

    /// <summary>Milliseconds of processor time for a frame.</summary>
    public double MeasureWork(int turns = 3)
    {
        double best = double.MaxValue;
        for (int turn = 0; turn < turns; turn++)
        {
            var began = Worked();
            for (int i = 0; i < Frames; i++)
            {
                Window.Step(1f / 30f);
                Window.Draw();
            }

            best = Math.Min(best, (Worked() - began).TotalMilliseconds / Frames);
        }

        return best;

        static TimeSpan Worked()
        {
            using var self = Process.GetCurrentProcess();
            return self.TotalProcessorTime;
        }
    }

    public void Dispose()
    {
        Window.Dispose();
        Game.Dispose();
    }
}
