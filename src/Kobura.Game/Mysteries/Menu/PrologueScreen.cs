/*
 * Shows the story's opening as a text box that writes itself letter by letter over a moving
 * camera. Showing the screen hides the other visible screens, remembers the camera's pose and
 * calls Continue for the first line. From then on Continue, reached by click or key, changes the
 * text, and OnFrame follows with letters and camera. Hiding the screen undoes the changes to
 * screens and camera before it calls Ended, while AllRead comes only from continuing past the last
 * line.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

/// <summary>Tells the story's beginning line by line, while the camera shows what each line is about.</summary>
[Screen("prologue")]
public sealed class PrologueScreen : Screen
{
    private const float LettersPerSecond = 38f;

    private readonly Label _line = new() { Name = "line", TextSize = 21f, Verbatim = true };
    private readonly Label _name = new() { Name = "speaker", TextSize = 18f, Bold = true, Verbatim = true, Wrap = false, Color = Color.White };
    private readonly Panel _plate = new() { Role = Roles.Primary, Padding = new Edges(20f, 5f, 20f, 9f), Anchor = Anchor.TopRight, Margin = new Edges(0f, 0f, 28f, 0f) };
    private readonly List<Screen> _hidden = [];
    private QVR_CinematicFlyCamera? _flight;
    private (Vector3 At, Quaternion Turn) _cameraBefore;

    private int _lineIndex = -1, _viewIndex = -1;

    private float _writtenLetters;
    private MoreMark _more = null!;

    public override ScreenKind Kind => ScreenKind.Page;

    public IReadOnlyList<QVRJSONDialogue> Lines { get; set; } = [];

    public QVR_MovieLikeScene? Stage { get; set; }

    public Action AllRead { get; set; } = static () => { };

    /// <summary>Also called if the player has skipped the prologue.</summary>
    public Action Ended { get; set; } = static () => { };

    public void Continue()
    {
        if (_writtenLetters < _line.Text.Length)
        {
            _writtenLetters = _line.Text.Length;
        }
        else if (_lineIndex + 1 < Lines.Count)
        {
            (_lineIndex, _writtenLetters) = (_lineIndex + 1, 0f);
            _line.Text = Speakers.Text(Lines[_lineIndex].text);
            _name.Text = Speakers.NameOf(Lines[_lineIndex].keyNPC is QVRJSONDialogue.Player ? Speakers.You : Lines[_lineIndex].keyNPC);
            // A line without a speaker's name hides the plate, which would otherwise stand there
            // empty.
            _plate.Visible = _name.Text.Length > 0;
        }
        else
        {
            Close();
            AllRead();
        }
    }

    protected override Widget Build()
    {
        _plate.Children.Add(_name);
        // Created here because a field initializer can't use World.
        _more = new MoreMark(World.Input);
        return new Widget
        {
            Name = "continue",
            Clicked = Continue,
            Children =
            {
                new Widget
                {
                    // Lets clicks on the text box reach the outer widget, whose Clicked is
                    // Continue.
                    IsClickThrough = true,
                    Width = 820f,
                    Anchor = Anchor.Bottom,
                    Margin = new Edges(0f, 0f, 0f, 28f),
                    Children =
                    {
                        new Panel
                        {
                            MinHeight = 124f, Anchor = Anchor.BottomEdge, Margin = new Edges(0f, 20f, 0f, 0f), Padding = new Edges(36f, 32f, 52f, 22f),
                            Children = { _line },
                        },
                        _plate,
                        _more,
                    },
                },
            },
        };
    }

    protected override void OnShown()
    {
        // Only screens visible now are noted, so OnHidden doesn't reveal one that was hidden
        // before.
        foreach (var other in Interface.Screens.Where(s => s != this && s.Root.Visible))
        {
            _hidden.Add(other);
            other.Root.Visible = false;
        }

        if (World.Find("StartSceneCamera") is { } eye)
        {
            _cameraBefore = (eye.Transform.Position, eye.Transform.Rotation);
        }

        Continue();
    }

    protected override void OnHidden()
    {
        _hidden.ForEach(static s => s.Root.Visible = true);
        // Without a flight the camera was never moved from here, so there is nothing to put back.
        if (_flight is { } flight)
        {
            flight.Transform.SetPositionAndRotation(_cameraBefore.At, _cameraBefore.Turn);
            flight.Destroy();
        }

        Ended();
    }

    protected override bool UsesEnter => true;

    protected override bool OnKey(KeyPress key)
    {
        if (key.Key is Key.Space or Key.Enter or Key.E)
        {
            Continue();
            return true;
        }

        return base.OnKey(key);
    }

    protected override void OnFrame(float seconds)
    {
        // The view index changes only once the stage has its place. If the stage is late, the
        // camera goes straight to the current line and leaves out those already passed.
        if (_viewIndex != _lineIndex && Stage is { HasPlace: true })
        {
            _viewIndex = _lineIndex;
            MoveCamera();
        }

        // The count stays fractional because a frame at 60 per second adds only about 0.63
        // letters, which whole numbers would lose.
        _writtenLetters = MathF.Min(_line.Text.Length, _writtenLetters + (seconds * LettersPerSecond));
        _line.VisibleLetters = (int)_writtenLetters;
        _more.Show(_writtenLetters >= _line.Text.Length, World.Time);
    }

    private void MoveCamera()
    {
        if (World.Find("StartSceneCamera") is { } eye
            && QVR_MovieLikeSceneCollection.Get(0).CameraWaypoints.Chunk(2).ElementAtOrDefault(_lineIndex) is { } way)
        {
            _flight?.Destroy();
            _flight = eye.Add(new QVR_CinematicFlyCamera { cameraWaypoints = way });
        }
    }
}
