/*
 * Joins a body to its clips and its animator controller. Each motion of the body becomes a clip
 * when it is first asked for, and Prepare makes them ahead of time on a worker. The controller has
 * one layer, in which the gaits blend by pace while flying and each habit have states of their
 * own. Building it reads the speeds of walk, run and gallop, so it makes those clips at once if
 * they are not ready.
 */
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Stage.Things;

internal sealed class AnimalKind(string name, IAnimalBody shape)
{
    /// <summary>Also the state of a standing animal.</summary>
    public const string MovingState = "Moving";

    public const string FlyingParameter = "Flies";

    /// <summary>
    /// Lazy makes a clip once, even when the worker and a caller ask together; the later one waits.
    /// Two motions with the same name would make ToDictionary throw.
    /// </summary>
    private readonly Dictionary<string, Lazy<Clip>> _clips =
        shape.Motions.ToDictionary(static m => m.Name, m => new Lazy<Clip>(() => m.ToClip(shape.Joints())));

    private AnimatorController? _controller;
    private Task? _preparing;

    public string Name => name;

    public IAnimalBody Shape => shape;

    public AnimatorController Animations => _controller ??= Controller();

    /// <summary>
    /// What is left after the gaits and flying, which Controller wires by name; a new gait must be
    /// added to this list too, or it becomes a habit.
    /// </summary>
    public IReadOnlyList<string> Habits { get; } = [.. shape.Motions.Select(static m => m.Name).Except(["stand", "walk", "run", "gallop", "fly"])];

    public Clip Clip(string motion) => _clips[motion].Value;

    /// <summary>Makes the motions on a worker, because each motion takes some milliseconds.</summary>
    public Task Prepare() => _preparing ??= Task.Run(() =>
    {
        foreach (var clip in _clips.Values)
        {
            _ = clip.Value;
        }
    });

    private AnimatorController Controller()
    {
        var controller = new AnimatorController();
        controller.Parameters.Add(AnimatorParameterKind.Float, PaceMeter.Pace, PaceMeter.Forward, PaceMeter.Right, PaceMeter.Turn);
        var layer = controller.AddLayer("Body");
        var going = new BlendMotion(PaceMeter.Pace).Add(0f, Play("stand"));
        foreach (string gait in new[] { "walk", "run", "gallop" }.Where(_clips.ContainsKey))
        {
            // The blend reaches a gait at the speed its own clip was made for, which is where its
            // feet keep up with the ground.
            going.Add(Clip(gait).GroundVelocity.Z, Play(gait));
        }

        layer.Add(MovingState, going).PaceParameter = PaceMeter.Pace;
        if (_clips.ContainsKey("fly"))
        {
            controller.Parameters.Add(AnimatorParameterKind.Bool, FlyingParameter);
            layer.Add("fly", Play("fly"));
            layer.Go(null, "fly", FlyingParameter, 0.4f);
            layer.GoUnless("fly", MovingState, FlyingParameter, 0.4f);
        }

        foreach (string habit in Habits)
        {
            layer.Add(habit, Play(habit));
            if (!shape.Motions.First(m => m.Name == habit).HoldsWhileMoved)
            {
                layer.Go(habit, MovingState, PaceMeter.Pace + " > 0.1", 0.3f);
            }
        }

        return controller;

        ClipMotion Play(string motion) => new(motion, () => Clip(motion));
    }
}
