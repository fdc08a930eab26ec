namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private readonly GlyphAtlas _atlas = new();
    private readonly DrawList _list = new();
    private Painter? _painter;
    private bool _repaint = true;

    /// <summary>The picture of all screens as a list of shapes, made anew only if something changed.</summary>
    public DrawList Paint()
    {
        Layout();
        var painter = _painter ??= new Painter(_atlas, _list);
        if (!_repaint && World.Time.RealNow < painter.NextChange)
        {
            return _list;
        }

        int generation;
        do
        {
            generation = _atlas.Generation;
            _repaint = false;
            painter.SetTime(World.Time.RealNow);
            painter.Begin(Pixels, Scale, Theme, Fonts);
            _root.PaintTree(painter);
            if (ShowsFocus && Focused is { IsShown: true } focused)
            {
                painter.Border(focused.Area.Grown(3f), Theme.FocusRing, focused.Style.Radius + 3f, 2f);
            }
        }
        while (generation != _atlas.Generation);
        return _list;
    }

    /// <summary>Tells that the picture must be made anew.</summary>
    internal void Repaint() => _repaint = true;
}
