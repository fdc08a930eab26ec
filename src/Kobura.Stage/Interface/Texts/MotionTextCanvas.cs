using Kobura.Engine;
using DoColor = Kobura.Stage.Interface.MotionTextManager.DoColor;

namespace Kobura.Stage.Interface;

/// <summary>Shows floating texts over the game, below menus and dialogs.</summary>
public sealed partial class MotionTextCanvas : Screen
{
    public const int UsualSize = 40;

    private const float UnitsPerPoint = 0.55f;

    private const float Smallest = 14f;

    private const float Largest = 44f;

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => 50;

    public IEnumerable<string> Texts => _regions.Values.SelectMany(static r => r.Texts);

    public IEnumerable<Rect> Covered => _regions.Values.SelectMany(static r => r.Covered);

    public void Show(string text, MotionTextPlace place, DoColor color, int fontSize, bool isRich) =>
        _regions[place].Add(new Label(text, MotionTextColors.IsDark(color) ? Roles.Text : Roles.Floating)
        {
            Rich = isRich,
            Bold = true,
            TextSize = Math.Clamp(fontSize * UnitsPerPoint, Smallest, Largest),
            Color = MotionTextColors.Of(color),
            Outline = MotionTextColors.IsDark(color) ? MotionTextColors.RimOf(color) : null,
            MostLines = 3,
        });

    public void Clear()
    {
        foreach (var region in _regions.Values)
        {
            region.Clear();
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Leaves the areas at the sides free that menus cover.
        float left = Interface.Screen<HomeScreen>()?.Taken.Left ?? 0f;
        _all.Margin = new Edges(MathF.Max(left, Interface.NoticeMargin.Left), 0f, Interface.NoticeMargin.Right, 0f);
        var (upper, center) = (_regions[MotionTextPlace.UpperCenter], _regions[MotionTextPlace.Center]);
        upper.Margin = new Edges(0f, Interface.NoticeMargin.Top + Drifting, 0f, 0f);
        upper.Ceiling = MathF.Max(Interface.NoticeMargin.Top, Interface.NoticesEnd);
        center.Ceiling = MathF.Max(upper.Ceiling, upper.End);
        _regions[MotionTextPlace.UpperLeft].Ceiling = ICornerCard.Corner(Interface).Bottom;
        foreach (var region in _regions.Values)
        {
            region.Advance(World.Time.RealDelta);
        }
    }
}
