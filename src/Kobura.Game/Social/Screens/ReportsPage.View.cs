/*
 * Lays out a page of open reports about players and turns each report into a card on which it can
 * be judged. Content stacks a photos button, a scrolling list that shares its space with a state
 * widget, and a "More" button; both buttons start hidden. Entry builds one card, and its verdict
 * buttons hand the report to Judgement together with Load as the callback.
 */
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public sealed partial class ReportsPage
{
    private const int VisibleLines = 12;

    /// <summary>
    /// Texts above this length count as long even without a line break: 200 letters are still
    /// short, 201 are long.
    /// </summary>
    private const int ShortTextLetters = 200;

    private readonly Column _list = new() { Gap = 12f };
    private readonly Widget _state = new();
    private readonly Button _more = new("More") { Name = "more reports", Visible = false };
    private int _firstReport;
    private readonly Button _photos = new("", null, Roles.Button, "camera") { Name = "photos", Visible = false };

    protected override Widget Content() => new Column
    {
        Gap = 12f,
        Children = { _photos, new Widget { Grow = 1f, Children = { new ScrollView { Name = "reports", Children = { _list } }, _state } }, _more },
    };

    private Button WholePicture(PictureSource picture, string name) =>
        new("", () => Interface.Open<PhotoView>(view => view.Photos = [(name, picture)]), Roles.Quiet)
        {
            Name = "picture of " + name,
            Padding = 0f,
            Children = { new FetchedPicture(picture, "person") { Height = 200f, Fit = Fit.Contain } },
        };

    private Panel Entry(OpenReport report)
    {
        var picture = PlayerPictures.SourceOf(report);
        // True while the reported picture is still the one the player has. The number must be
        // above 0, so two zeros don't count as a match.
        bool isShown = report.Picture > 0 && report.Picture == report.About.Picture;
        var nothing = new Button(isShown ? "Let everybody see it" : "Nothing wrong", null, Roles.Button, "check")
        {
            Name = $"nothing wrong {report.About.Name} {report.Id}", IgnoresHastyClicks = true,
        };
        // Set after the button exists, because the handler passes the button itself on. The
        // verdict follows the label: PictureForAll for a picture still in use, otherwise Nothing.
        nothing.Clicked = () => Judgement.Decide(this, nothing, report.About, isShown ? Verdict.PictureForAll : Verdict.Nothing, Load, report);
        var said = new Label(report.Said) { Rich = true, Verbatim = true, TextSize = 14f, MostLines = VisibleLines, Visible = report.Said.Length > 0 };
        // Twelve line breaks make thirteen lines, one more than the label shows; eleven breaks
        // still fit.
        bool isLong = report.Said.Length > ShortTextLetters || report.Said.Count('\n') >= VisibleLines;
        var all = new Button("Show all", null, Roles.Quiet) { Name = "all of " + report.About.Name, Visible = isLong };

        // A long report can't be dismissed before its whole text has been unfolded. The
        // administrators' buttons below don't wait for that.
        nothing.Visible = !isLong;
        // A single click lifts the line limit, hides this button and brings out the verdict
        // button.
        all.Clicked = () => (said.MostLines, all.Visible, nothing.Visible) = (int.MaxValue, false, true);
        return new Panel
        {
            Role = Roles.Card,
            Padding = 12f,
            Children =
            {
                new Column
                {
                    // The note below the picture is chosen in order: HasView wins. Otherwise a
                    // note about a changed picture needs a picture to show and a player who has a
                    // different one: reported 7 and now 9 gives the note, now 0 gives none.
                    Gap = 8f,
                    Children =
                    {
                        new PlayerListing(report.About, new Label(Judgement.NameOf(report.Kind)), () => PlayerDoor.Open(World, report.About, this)),
                        new Row
                        {
                            Gap = 10f,
                            Children =
                            {
                                new Label(report.By.Length > 0 ? $"\"{report.By}\" has reported it" : "It's new, and only friends see it", Roles.Caption) { Grow = 1f },
                                report.By.Length > 0 ? new Label(Ago.Of(report.Sent), Roles.Caption) { Wrap = false } : null,
                            },
                        },
                        picture is null ? null : WholePicture(picture, report.About.Name),
                        report.HasView
                            ? new Label("Who reported it made the picture. Others can have built there, too, or changed things", Roles.Caption)
                            : picture is null || isShown || report.About.Picture == 0 ? null : new Label("They have another picture now", Roles.Caption),
                        said,
                        all,
                        nothing,
                        AllStaticMemberVariable.IS_ADMIN ? Judgement.Buttons(this, report.About, Load, report)
                            : new Label("If something is wrong, leave it here: administrators decide", Roles.Caption),
                    },
                },
            },
        };
    }
}
