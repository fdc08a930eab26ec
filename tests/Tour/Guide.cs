/*
 * Drives the real game through its window as a player would, with clicks, keys and stick axes, and
 * saves numbered pictures on the way. Walk arrives at the start menu, then runs the static methods
 * marked with StopAttribute in their order, each from the start menu. Nearly all waiting goes
 * through Until, which steps the game until a condition holds and throws a TimeoutException
 * otherwise. Try turns that exception into a lost stop, so the tour goes on. With a FrameWatch,
 * each step is also drawn, timed and held to real speed.
 */
using System.Diagnostics;
using System.Numerics;
using System.Reflection;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Tests.Shared;

namespace Kobura.Tour;

/// <summary>Clicks through the game, from one <see cref="StopAttribute">stop</see> of the tour to the next.</summary>
internal sealed class Guide(World world, GameWindow window, string folder, FrameWatch? watch = null)
{
    private const float FrameSeconds = 1f / 30f;

    private const double MostWaitSeconds = 60d;

    private int _pictureCount;

    /// <summary>
    /// Returns 0 if all stops were reached and 1 otherwise, however many were lost. The names in
    /// the parameter are separated by commas without spaces; null means all stops.
    /// </summary>
    public int Walk(string? only)
    {
        var stops = typeof(Guide).Assembly.GetTypes()
            .SelectMany(static t => t.GetMethods(BindingFlags.Static | BindingFlags.Public))
            .Where(m => m.IsDefined(typeof(StopAttribute)) && (only is null || only.Split(',').Contains(m.Name)))
            .OrderBy(static m => m.GetCustomAttribute<StopAttribute>()!.Order);
        int lost = Try("Arrive", Arrive) ? 0 : 1;
        foreach (var stop in stops)
        {
            var make = stop.CreateDelegate<Action<Guide>>();
            lost += Try(stop.Name, () => make(this)) ? 0 : 1;
        }

        Console.WriteLine($"{_pictureCount} pictures in {folder}");
        return Math.Min(lost, 1);
    }

    public void Click(string name)
    {
        Until(() => world.Interface.Find(name) is { IsUsable: true }, $"the button \"{name}\"");
        // A screen may ignore clicks just after it opens, so a usable button is given a moment
        // first.
        Play(0.3f);
        world.Interface.Click(name);
    }

    public void Type(string field, string text)
    {
        Click(field);
        world.Interface.Type(text);
    }

    public void WalkTo(Vector3 place)
    {
        // Avatar and camera are looked up anew for each walk, so the player must be in a scene
        // that has both.
        var avatar = Avatar.Own(GameState.World)!.Transform;
        var walker = new Walker(world, avatar, UIOptions.Instance.mainCamera1!.Transform);
        walker.SetOut(place);
        var last = avatar.Position;
        // Seconds for which the avatar has hardly moved. Until plays one frame between two checks,
        // so each check below 1 cm adds one frame; after more than 0.7 s the avatar counts as
        // stuck.
        float held = 0f;
        Until(() =>
        {
            held = Vector3.Distance(last, avatar.Position) < 0.01f ? held + FrameSeconds : 0f;
            last = avatar.Position;
            if (held > 0.7f)
            {
                held = 0f;
                // This plays frames of its own within the check. The way is then set out anew from
                // the new position.
                StepAside();
                walker.SetOut(place);
            }

            return walker.Steer();
        }, $"the way to {place}");
    }

    /// <summary>
    /// The place is a function because the target may move while the camera turns.
    /// </summary>
    public void LookAt(Func<Vector3> place)
    {
        var eye = UIOptions.Instance.mainCamera1!.Transform;
        Until(() =>
        {
            // The direction to the target as the camera sees it: X and Y shrink to 0 as the target
            // reaches the middle of the view.
            var aside = Vector3.Transform(Vector3.Normalize(place() - eye.Position), Quaternion.Inverse(eye.Rotation));
            // The turn slows down as the target nears the middle, which keeps the camera from
            // swinging past it.
            world.Input.SetAxis("PadLook.X", aside.X * 6f);
            world.Input.SetAxis("PadLook.Y", aside.Y * 6f);
            // X and Y are also close to 0 for a target right behind the camera, so Z has to be
            // positive as well.
            return MathF.Abs(aside.X) + MathF.Abs(aside.Y) < 0.005f && aside.Z > 0f;
        }, $"a view of {place()}");
        // An axis keeps its value until it is set again, so the camera would go on turning.
        world.Input.SetAxis("PadLook.X", 0f);
        world.Input.SetAxis("PadLook.Y", 0f);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        world.Interface.MovePointer(from);
        world.Interface.PressPointer();
        // Frames are played between press, move and release, so that the game sees them one after
        // the other.
        Play(0.1f);
        world.Interface.MovePointer(to);
        Watch(0.3f);
        world.Interface.ReleasePointer();
        Play(0.1f);
    }

    public void Press(Key key, float seconds = 0f)
    {
        world.Input.Press(key);
        // The key is held for at least one frame, even with 0 seconds; otherwise the game would
        // have no step in which to see it.
        Play(MathF.Max(seconds, FrameSeconds));
        world.Input.Release(key);
    }

    /// <summary>Escape closes an open talk or screen before it pauses the game.</summary>
    public void Pause() => Until(() =>
    {
        // Each check that finds the game running presses Escape once more. The second that follows
        // gives the game time to react before the next check.
        if (!IsPaused())
        {
            Press(Key.Escape);
            Play(1f);
        }

        return IsPaused();
    }, "the pause menu");

    public void Leave()
    {
        Pause();
        Click("leave");
        // Leaving either leads straight to the start menu or asks first, so the wait ends with
        // whichever comes.
        Until(() => IsAtStart() || world.Interface.Top is QuestionDialog, "the way out");
        if (world.Interface.Top is QuestionDialog)
        {
            Click("yes");
        }

        AwaitStart();
    }

    public void Until(Func<bool> condition, string what)
    {
        // The limit is measured in real time, since loading and the server don't speed up with the
        // game's steps.
        var clock = Stopwatch.StartNew();
        while (!condition())
        {
            if (clock.Elapsed.TotalSeconds > MostWaitSeconds)
            {
                throw new TimeoutException($"The tour waited {MostWaitSeconds} seconds for {what} in {world.ActiveScene.Name}");
            }

            Step(FrameSeconds);
            // Gives other threads, such as those that load, a chance to run between two frames.
            Thread.Sleep(1);
        }
    }

    public void Play(float seconds)
    {
        // Time is rounded up to whole frames: 0.05 s plays two.
        for (float t = 0f; t < seconds; t += FrameSeconds)
        {
            Step(FrameSeconds);
        }
    }

    /// <summary>Plays on and draws the frames, because some things happen only while the game is drawn.</summary>
    public void Watch(float seconds)
    {
        // With a FrameWatch each step is drawn anyway.
        if (watch is not null)
        {
            Play(seconds);
            return;
        }

        for (float t = 0f; t < seconds; t += 0.1f)
        {
            window.Step(0.1f);
            window.Draw();
        }
    }

    public void Picture(string name)
    {
        Watch(0.8f);
        // Printed before the picture is drawn, so that saving the file isn't counted as a long
        // frame.
        watch?.Print(name);
        window.Draw(Path.Combine(folder, $"{++_pictureCount:00}-{name}.png"));
    }

    private void Arrive()
    {
        Picture("selection");
        Click("play-qz");
        Picture("loading");
        Click("agree");
        Picture("connecting");
        AwaitStart();
        Picture("start-menu");
    }

    private bool Try(string name, Action make)
    {
        var clock = Stopwatch.StartNew();
        try
        {
            // Arrive starts before there is a start menu to return to.
            if (name != nameof(Arrive))
            {
                ReturnToStart();
            }

            make();
            Console.WriteLine($"{name}: {clock.Elapsed.TotalSeconds:0} s");
            return true;
        }
        catch (TimeoutException e)
        {
            // Only waits that ran out are caught here; any other exception ends the tour.
            Console.Error.WriteLine($"{name} is stuck: {e.Message}");
            Picture("stuck-" + name);
            return false;
        }
    }

    public void AwaitStart() => Until(IsAtStart, "the start menu");

    private void ReturnToStart()
    {
        // Closes what lies on top of the start menu, with at most five presses of Escape.
        for (int i = 0; i < 5 && IsAtStart() && world.Interface.Top is { } top and not SelIntro; i++)
        {
            Press(Key.Escape);
            Play(0.4f);
        }

        // Anywhere else in the game, the start scene is loaded directly instead of finding a way
        // out through the menus.
        if (!IsAtStart())
        {
            LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
            AwaitStart();
        }
    }

    /// <summary>
    /// Also true while other screens lie on top of the start menu.
    /// </summary>
    private bool IsAtStart() => world.Interface.Screen<SelIntro>() is not null;

    private void Step(float seconds)
    {
        if (watch is not null)
        {
            watch.Play(window, seconds);
        }
        else
        {
            window.Step(seconds);
        }
    }

    private void StepAside()
    {
        // The side is left to chance, so that repeated tries don't end at the same obstacle again
        // and again.
        world.Input.SetAxis("Pad.X", world.Random.Next(2) == 0 ? 1f : -1f);
        world.Input.SetAxis("Pad.Y", -0.5f);
        Play(0.5f);
    }

    /// <summary>
    /// A usable "leave" button is no proof of the pause menu while a conversation is active, so
    /// both are checked.
    /// </summary>
    private bool IsPaused() => world.Interface.Find("leave") is { IsUsable: true } && !DialogueManager.Instance.IsConversationActive;
}
