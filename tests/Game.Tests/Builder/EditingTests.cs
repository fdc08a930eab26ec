/*
 * Drives the editing handles with simulated mouse and keyboard input and checks what happens to a
 * box. The constructor puts a camera and a screen with the handles into one world. The screen
 * passes the input on to the handles in each frame, they change the form of the chosen thing, and
 * Editing holds the choice, the tool and the steps for undo. Input takes effect when the world
 * steps, so Press and Drag step it themselves.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Xunit;

namespace Kobura.GameTests.Builder;

public sealed class EditingTests : IDisposable
{
    private readonly World _world = new(new Catalogue());
    private readonly Editing _editing = new();
    private readonly Box _box = new();
    private readonly EditHandles _handles;

    public EditingTests()
    {
        var camera = _world.Create("Eye").Add<Camera>();
        camera.Transform.Position = new Vector3(0f, 2f, -4f);
        camera.Transform.LookAt(Vector3.Zero);
        // Pick tests a fixed cube around the origin, which does not follow the box when that
        // moves. A drag from the middle of the window hits it, because the camera looks at the
        // origin.
        _handles = new EditHandles
        {
            Editing = _editing, Eye = () => camera, Pick = (from, way) => new Bounds(new(-0.5f), new(0.5f)).Meets(from, way) is null ? null : _box,
            PutDown = () => _editing.Choose(null),
        };
        _world.Create("Screen").Add(new Stage(_handles));
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_mouse_drags_the_box_over_the_ground_and_along_its_arrows()
    {
        Drag(new Vector2(640f, 360f), new Vector2(200f, 0f));
        Assert.Same(_box, _editing.Chosen);
        Assert.True(_box.Form.Place is { X: > 0.5f, Y: 0f }, $"{_box.Form.Place}");
        float x = _box.Form.Place.X;

        var middle = ToWindow(_box.Middle);
        // Window y grows downwards, so this grabs a point 70 pixels above the box's middle and
        // pulls it up by 60. That x stays the same shows that an arrow was held and not the box
        // itself.
        Drag(middle - new Vector2(0f, 70f), new Vector2(0f, -60f));
        Assert.True(_box.Form.Place.Y > 0.2f);
        Assert.Equal(x, _box.Form.Place.X, 3);

        _editing.Undo();
        _editing.Undo();
        Assert.Equal(Vector3.Zero, _box.Form.Place);
        _editing.Redo();
        Assert.Equal(x, _box.Form.Place.X, 3);
        // Two drags, two undos and one redo settle the box once each: 2 + 2 + 1 = 5.
        Assert.Equal(5, _box.SettleCount);
    }

    [Fact]
    public void Keys_move_turn_and_size_the_box_in_steps_and_within_its_limits()
    {
        _editing.Choose(_box);
        _handles.Focus();
        Press(Key.Right, Key.Right, Key.Up);
        Assert.Equal(new Vector3(0.08f, 0f, 0.04f), _box.Form.Place);
        _editing.Use(EditTools.Turn);
        Press(Key.Left, Key.Left);
        // Two steps of 15 degrees from 0 give -30, which reads as 330.
        Assert.Equal(330f, Angles.FromRotation(_box.Form.Turn).Y, 1);
        _editing.Use(EditTools.Size);
        Press([.. Enumerable.Repeat(Key.Up, 20)]);
        Assert.Equal(new Vector3(2f), _box.Form.Size);
        // The 25 key presses take 25 * 0.02 = 0.5 seconds, during which the box has not settled
        // yet.
        Assert.Equal(0, _box.SettleCount);

        _world.Run(1f);
        Assert.Equal(1, _box.SettleCount);
        _world.Input.Press(Key.Escape);
        Assert.Null(_editing.Chosen);
        // One undo takes back the moves, turns and sizes together, and it works with nothing
        // chosen.
        _editing.Undo();
        Assert.Equal(new Form(Vector3.Zero, Quaternion.Identity, Vector3.One), _box.Form);
    }

    [Fact]
    public void After_a_thing_without_handles_the_next_one_has_the_chosen_tool_again()
    {
        _editing.Use(EditTools.Turn);
        _editing.Choose(new Box { Tools = EditTools.None });
        Assert.False(_editing.Can(_editing.Tool));
        _editing.Choose(new Box { Tools = EditTools.Turn });
        Assert.Equal(EditTools.Turn, _editing.Tool);
    }

    private void Press(params Key[] keys) => Array.ForEach(keys, key =>
    {
        _world.Input.Press(key);
        _world.Input.Release(key);
        _world.Step(0.02f);
    });

    private void Drag(Vector2 from, Vector2 by)
    {
        _world.Input.MovePointer(from);
        _world.Step(0.02f);
        _world.Input.Press(PointerButton.Left);
        for (int i = 0; i < 10; i++)
        {
            // Stepping before moving lets the first frame with the button down see the pointer
            // where it was pressed. The tenth move is seen by the step after the loop, still
            // before the release.
            _world.Step(0.02f);
            _world.Input.MovePointer(_world.Input.Pointer + (by / 10f));
        }

        _world.Step(0.02f);
        _world.Input.Release(PointerButton.Left);
        _world.Step(0.02f);
        _world.Step(0.02f);
    }

    private Vector2 ToWindow(Vector3 place)
    {
        var seen = _world.First<Camera>()!.ToView(place, 1280f / 720f);
        return new Vector2(seen.X * 1280f, seen.Y * 720f);
    }

    private sealed class Stage(EditHandles handles) : Screen
    {
        public override ScreenKind Kind => ScreenKind.Hud;

        protected override Widget Build() => handles;

        protected override void OnFrame(float seconds) => handles.Follow(World.Input, seconds);
    }

    private sealed class Box : IEditable
    {
        private Form _form = new(Vector3.Zero, Quaternion.Identity, Vector3.One);

        public int SettleCount { get; private set; }

        public EditTools Tools { get; init; } = EditTools.All;

        public bool Exists => true;

        public Vector3 Middle => _form.Place;

        public Quaternion Axes => Quaternion.Identity;

        /// <summary>
        /// Clamps the size on each axis to between 0.5 and 2, and takes place and turn as they
        /// come.
        /// </summary>
        public Form Form { get => _form; set => _form = value with { Size = Vector3.Clamp(value.Size, new(0.5f), new(2f)) }; }

        public void Settle() => SettleCount++;
    }
}
