/*
 * Draws the texts that float over the game in one HUD layer, with one region per MotionTextPlace.
 * Show turns a text into a label and hands it to its region. OnFrame first sets the margins and
 * upper limits, which depend on the home screen, the notices and the corner cards, and only then
 * advances the regions, since they place their texts by these limits.
 */
using Kobura.Engine;
using DoColor = Kobura.Stage.Interface.MotionTextManager.DoColor;

namespace Kobura.Stage.Interface;

public sealed partial class MotionTextCanvas : Screen
{
    public const int UsualSizePoints = 40;

    /// <summary>
    /// Callers give sizes in points, so the usual 40 becomes 22 units. Show then clamps to 14 to 44
    /// units.
    /// </summary>
    private const float UnitsPerPoint = 0.55f;

    private const float LeastTextSize = 14f;

    private const float MostTextSize = 44f;

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => 50;

    public IEnumerable<string> Texts => _regions.Values.SelectMany(static r => r.Texts);

    public IEnumerable<Rect> TextAreas => _regions.Values.SelectMany(static r => r.TextAreas);

    public void Show(string text, MotionTextPlace place, DoColor color, int fontSize, bool isRich) =>
        _regions[place].Add(new Label(text, MotionTextColors.IsDark(color) ? Roles.Text : Roles.Floating)
        {
            Rich = isRich,
            Bold = true,
            TextSize = Math.Clamp(fontSize * UnitsPerPoint, LeastTextSize, MostTextSize),
            Color = MotionTextColors.Of(color),
            OutlineColor = MotionTextColors.IsDark(color) ? MotionTextColors.OutlineOf(color) : null,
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
        float left = Interface.Screen<HomeScreen>()?.Taken.Left ?? 0f;
        _all.Margin = new Edges(MathF.Max(left, Interface.NoticeMargin.Left), 0f, Interface.NoticeMargin.Right, 0f);
        var (upper, center) = (_regions[MotionTextPlace.UpperCenter], _regions[MotionTextPlace.Center]);
        upper.Margin = new Edges(0f, Interface.NoticeMargin.Top + UpperCenterTopMargin, 0f, 0f);
        upper.LeastTextY = MathF.Max(Interface.NoticeMargin.Top, Interface.NoticesBottom);
        // Keeps the center's texts below the lowest one of the upper center. End still has last
        // frame's position here, and is 0 while that region is empty, so the limit of the notices
        // applies then.
        center.LeastTextY = MathF.Max(upper.LeastTextY, upper.End);
        _regions[MotionTextPlace.UpperLeft].LeastTextY = ICornerCard.CoveredCorner(Interface).Bottom;
        foreach (var region in _regions.Values)
        {
            region.Advance(World.Time.RealDelta);
        }
    }
}
