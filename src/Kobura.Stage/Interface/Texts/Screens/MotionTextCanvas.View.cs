/*
 * Sets up the regions of the canvas and gathers them under one widget, whose margin OnFrame
 * changes to move them all together.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class MotionTextCanvas
{
    private const float SideMargin = 24f;

    private const float MiddleWidth = 560f;

    private const float SideWidth = 340f;

    /// <summary>
    /// The upper margin is only the start: OnFrame adds the top margin of the notices to it every
    /// frame.
    /// </summary>
    private const float CenterBottomMargin = 330f, UpperCenterTopMargin = 85f;

    private const float CornerUnitsPerSecond = 6f;

    private const float CornerTopMargin = 190f;

    /// <summary>
    /// Needs an entry for each MotionTextPlace, as Show looks regions up by key. Values not given
    /// here are the region's own defaults: 5 texts, 18 units per second, 3 seconds. A short text in
    /// the upper center rises about 24 * 1.8 = 43 units.
    /// </summary>
    private readonly Dictionary<MotionTextPlace, MotionTextRegion> _regions = new()
    {
        [MotionTextPlace.Center] = new(Anchor.Center, MiddleWidth) { Margin = new Edges(0f, 0f, 0f, CenterBottomMargin), MostTexts = 3 },
        [MotionTextPlace.UpperLeft] = new(Anchor.TopLeft, SideWidth) { Margin = new Edges(SideMargin, CornerTopMargin, 0f, 0f), MostTexts = 3, RiseUnitsPerSecond = CornerUnitsPerSecond },
        [MotionTextPlace.UpperRight] = new(Anchor.TopRight, SideWidth) { Margin = new Edges(0f, CornerTopMargin, SideMargin, 0f), MostTexts = 3, RiseUnitsPerSecond = CornerUnitsPerSecond },
        [MotionTextPlace.UpperCenter] = new(Anchor.Top, MiddleWidth) { Margin = new Edges(0f, UpperCenterTopMargin, 0f, 0f), RiseUnitsPerSecond = 24f, ShownSeconds = 1.8f },
        [MotionTextPlace.BottomLeft] = new(Anchor.BottomLeft, SideWidth) { Margin = new Edges(SideMargin, 0f, 0f, SideMargin) },
    };

    private readonly Widget _all = new() { Name = "motion-texts" };

    protected override Widget Build()
    {
        foreach (var region in _regions.Values)
        {
            _all.Children.Add(region);
        }

        return _all;
    }
}
