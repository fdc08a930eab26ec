/*
 * Shows a PaintSheet scaled to fit and turns presses and drags into paint. Pointer events on the
 * board are converted from screen to sheet by OnSheet, while the public Press and Drag take sheet
 * pixels directly. Both ways end in Use, which applies the tool, copies the sheet into the texture
 * and raises StrokeChanged. Show must have set a sheet before Press or Drag is called; a stroke
 * runs from Press to Release, which raises StrokeFinished.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Painting;

internal sealed class PaintBoard : Widget
{
    private const float BoardHeight = 140f;

    /// <summary>
    /// In pixels of the sheet, like all positions here except those the pointer events bring.
    /// </summary>
    private const float LongestDragPixels = 90f;

    private PaintSheet? _sheet;
    private Texture? _shown;
    /// <summary>
    /// Where the latest use of the tool ended, which is where the next piece of a stroke begins.
    /// </summary>
    private Vector2 _last;
    /// <summary>
    /// True from Press to Release, so that a Release without a stroke, or a second one, doesn't
    /// raise StrokeFinished.
    /// </summary>
    private bool _isPainting;

    public PaintTool Tool { get; set; }

    public Color Color { get; set; } = Color.FromHex("#DB4A48");

    /// <summary>In pixels of the sheet.</summary>
    public float BrushRadius { get; set; } = 7f;

    public string Motif { get; set; } = "heart";

    /// <summary>Depends on the pixel of the sheet, so that stamps keep their shape on the body.</summary>
    public Func<Vector2, float> StampHeightFactor { get; set; } = static _ => 1f;

    public Action? StrokeChanged { get; set; }

    public Action? StrokeFinished { get; set; }

    protected override bool ClipsChildren => true;

    protected override void Paint(Painter painter, Style style)
    {
        if (_shown is null)
        {
            painter.DrawLight(Area, Ink, 12f);
            return;
        }

        var place = SheetArea();
        painter.Image(_shown, place, new Rect(0f, 0f, 1f, 1f), Color.White, 8f);
        if (IsHovered && Tool is PaintTool.Brush or PaintTool.Wipe)
        {
            // The ring has the brush's size on screen: with a sheet 512 wide shown at 256, a
            // radius of 7 becomes 3.5.
            float half = BrushRadius * place.Width / _sheet!.Area.Width;
            var at = Interface!.Pointer;
            painter.Border(new Rect(at.X - half, at.Y - half, half * 2f, half * 2f), Color.Black.WithAlpha(0.6f), half, 1.5f);
            painter.ChangeAt(painter.Now);
        }
    }

    /// <summary>Must also be called when the area of the sheet has changed.</summary>
    public void Show(PaintSheet? sheet)
    {
        _sheet = sheet;
        _shown = sheet is null ? null : new Texture(new Picture(sheet.Area.Width, sheet.Area.Height), "sheet");
        UpdateTexture();
        InvalidateLayout();
    }

    protected override bool TakesPointer => true;

    protected override bool KeepsDrag => true;

    protected override void OnPointerDown(Vector2 at)
    {
        if (_sheet is not null)
        {
            Press(OnSheet(at));
        }
    }

    protected override void OnPointerDrag(Vector2 at, Vector2 by)
    {
        if (_sheet is not null)
        {
            GoOn(OnSheet(at));
        }
    }

    protected override void OnPointerUp(Vector2 at) => Release();

    public void Release()
    {
        if (_isPainting && _sheet is not null)
        {
            _isPainting = false;
            StrokeFinished?.Invoke();
        }
    }

    public void Press(Vector2 pixel)
    {
        _isPainting = true;
        // Taken before the first paint, so that one undo step covers the stroke from its press on.
        _sheet!.AddUndoStep();
        // Start and end are the same for the first use, so the brush doesn't draw a line from
        // where the previous stroke ended.
        _last = pixel;
        Use(pixel);
    }

    /// <summary>Large jumps, such as from front to back, draw no line.</summary>
    public void Drag(Vector2 pixel)
    {
        // A move from x 100 to x 250 is 150 pixels long, so the stroke starts again at 250; a move
        // of 40 is drawn as a line.
        _last = Vector2.Distance(_last, pixel) > LongestDragPixels ? pixel : _last;
        GoOn(pixel);
    }

    private void GoOn(Vector2 pixel)
    {
        // Pouring and stamping happen once, at the press; dragging on must not repeat them.
        if (Tool is PaintTool.Brush or PaintTool.Wipe)
        {
            Use(pixel);
        }
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(float.IsFinite(room.X) ? room.X : 400f, BoardHeight);

    private void Use(Vector2 to)
    {
        switch (Tool)
        {
            case PaintTool.Pour:
                _sheet!.Pour(to, Color);
                break;
            case PaintTool.Stamp:
                _sheet!.Stamp(to, Motif, BrushRadius * 2.2f, Color, StampHeightFactor(to));
                break;
            default:
                // No colour tells the sheet to wipe. Brush and wiper share this branch, so a new
                // tool without a case of its own would paint like a brush.
                _sheet!.Stroke(_last, to, BrushRadius, Tool == PaintTool.Wipe ? null : Color);
                break;
        }

        _last = to;
        UpdateTexture();
        StrokeChanged?.Invoke();
    }

    /// <summary>
    /// Copies the whole area after each use of the tool, so its cost grows with the area and not
    /// with the stroke. Pixel (0, 0) of the picture is the corner of the area, not of the sheet.
    /// </summary>
    private void UpdateTexture()
    {
        if (_shown?.Picture is not { } picture || _sheet is null)
        {
            return;
        }

        for (int y = 0; y < picture.Height; y++)
        {
            for (int x = 0; x < picture.Width; x++)
            {
                picture[x, y] = _sheet[_sheet.Area.X + x, _sheet.Area.Y + y];
            }
        }

        _shown.Update(picture);
        Repaint();
    }

    /// <summary>
    /// One scale for both directions keeps the proportions. An area of 560 x 280 on a board of 600
    /// x 140 gets min(1.07, 0.5) = 0.5, thus 280 x 140 in the middle, 160 from the board's left
    /// edge.
    /// </summary>
    private Rect SheetArea()
    {
        float scale = MathF.Min(Area.Width / _sheet!.Area.Width, Area.Height / _sheet.Area.Height);
        var size = new Vector2(_sheet.Area.Width, _sheet.Area.Height) * scale;
        return new Rect(Area.Center.X - (size.X / 2f), Area.Center.Y - (size.Y / 2f), size.X, size.Y);
    }

    /// <summary>
    /// Reverses SheetArea: in its example, 230 from the board's left edge is (230 - 160) / 280 *
    /// 560 = 140 pixels into the area. Nothing is clamped, so points beside the picture give pixels
    /// outside the area.
    /// </summary>
    private Vector2 OnSheet(Vector2 at)
    {
        var place = SheetArea();
        return new Vector2(
            _sheet!.Area.X + ((at.X - place.X) / place.Width * _sheet.Area.Width), _sheet.Area.Y + ((at.Y - place.Y) / place.Height * _sheet.Area.Height));
    }
}
