/*
 * Shows a player's round picture with a frame on top. The picture is either set by the owner or
 * looked up in the cache from Source while painting, and the frame arrives later as the result of
 * a task. Until they are there, Paint draws what it has: a light for a picture on its way, a
 * person's icon where there is none.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

public sealed class FramedAvatar : Widget
{
    private Task<Texture>? _frame;
    private Texture? _picture;

    public FramedAvatar(float size) => (Width, Height) = (size, size);

    public Texture? Picture { get => _picture; set => Change(ref _picture, value); }

    public PictureSource? Source { get; init; }

    /// <summary>Colour behind the picture; null for a pale one.</summary>
    public Color? Ground { get; init; }

    /// <summary>The frame's number; 0 for none.</summary>
    public int Frame
    {
        get;
        set
        {
            Change(ref field, value);
            _frame = AvatarFrames.Get(value);
        }
    }

    protected override void Paint(Painter painter, Style style)
    {
        float radius = Area.Width * AvatarFrames.OpeningShare / 2f;
        var opening = new Rect(Area.Center.X - radius, Area.Center.Y - radius, radius * 2f, radius * 2f);
        var all = new Rect(0f, 0f, 1f, 1f);
        painter.Fill(opening, Ground ?? Color.Lerp(Color.White, Ink, 0.12f), radius);
        bool isBroken = Source is null;
        // Looked up at each painting until it is found, then kept. Without a source isBroken stays
        // true, which leads to the icon instead of an endless light.
        _picture ??= Source is null ? null : Interface!.World.Get<PictureCache>().Find(Source, out isBroken);
        if (_picture is null && !isBroken)
        {
            painter.DrawLight(opening, Ink, radius);
        }
        else if (_picture is null)
        {
            painter.Icon("person", opening.Center, radius, Ink);
        }
        else
        {
            painter.Image(_picture, opening, MovingPicture.PartOf(_picture, painter), Color.White, radius);
        }

        // Result is read only after success, so painting never waits for the frame. If loading
        // failed, the avatar is shown without one.
        if (_frame is { IsCompletedSuccessfully: true })
        {
            painter.Image(_frame.Result, Area, all, Color.White, 0f);
        }
        else if (_frame is { IsCompleted: false })
        {
            painter.KeepMoving();
        }
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        Repaint();
    }
}
