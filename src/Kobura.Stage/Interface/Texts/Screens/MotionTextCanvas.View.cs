using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class MotionTextCanvas
{
    private const float Edge = 24f;

    private const float Wide = 560f;

    private const float Narrow = 340f;

    private const float Raised = 330f, Drifting = 85f;

    // Texts in the upper corners hardly rise, so that they stay below the quest and the clock.
    private const float Calm = 6f;

    private const float Corner = 190f;

    private readonly Dictionary<MotionTextPlace, MotionTextRegion> _regions = new()
    {
        [MotionTextPlace.Center] = new(Anchor.Center, Wide) { Margin = new Edges(0f, 0f, 0f, Raised), Most = 3 },
        [MotionTextPlace.UpperLeft] = new(Anchor.TopLeft, Narrow) { Margin = new Edges(Edge, Corner, 0f, 0f), Most = 3, Speed = Calm },
        [MotionTextPlace.UpperRight] = new(Anchor.TopRight, Narrow) { Margin = new Edges(0f, Corner, Edge, 0f), Most = 3, Speed = Calm },
        [MotionTextPlace.UpperCenter] = new(Anchor.Top, Wide) { Margin = new Edges(0f, Drifting, 0f, 0f), Speed = 24f, Lasts = 1.8f },
        [MotionTextPlace.BottomLeft] = new(Anchor.BottomLeft, Narrow) { Margin = new Edges(Edge, 0f, 0f, Edge) },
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
