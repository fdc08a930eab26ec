/*
 * Lays out the connection screen: a title in some editions, and a panel at the bottom with the
 * status and two buttons that start hidden. The other half writes the status as it connects and
 * reveals the buttons when they apply.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

public sealed partial class MainRegistrationCanvas
{
    private readonly Label _status = new("", Roles.Heading) { Name = "status", TextAlign = Align.Center };
    private readonly ProgressBar _progress = new() { Name = "progress", Width = 380f, Visible = AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV };
    /// <summary>
    /// Shown by OfferToSkip after 20 real seconds.
    /// </summary>
    private readonly Button _skip = new("Play without the server") { Name = "skip", Visible = false };
    /// <summary>
    /// Shown by Take when the profile reports a new version; the visit then does not go on by
    /// itself, though skipping still can.
    /// </summary>
    private readonly Button _update = new("How to update", null, Roles.Primary) { Name = "update", Visible = false };

    protected override Widget Build() => new Widget { Children = { Title(), Status() } };

    /// <summary>The other editions show their name first.</summary>
    private static EditionTitle? Title() => !AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV ? null : new EditionTitle(72f)
    {
        Anchor = Anchor.TopLeft,
        Margin = new Edges(32f, 24f, 0f, 0f),
    };

    private Panel Status() => new()
    {
        Anchor = Anchor.Bottom,
        Margin = new Edges(0f, 0f, 0f, 72f),
        MinWidth = 420f,
        Children =
        {
            new Column
            {
                Across = Align.Center,
                Gap = 16f,
                Children = { new Spinner(), _status, _progress, _update, _skip },
            },
        },
    };
}
