using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Social;

public sealed partial class ReportsPage
{
    // Letters that may not fill the lines which show at once.
    private const int Short = 200;

    private readonly Column _list = new() { Gap = 12f };
    private readonly Widget _state = new();

    protected override Widget Content() => new Widget { Children = { new ScrollView { Name = "reports", Children = { _list } }, _state } };

    private Panel Entry(OpenReport report)
    {
        var nothing = new Button("Nothing wrong", null, Roles.Button, "check") { Name = "nothing wrong " + report.About.Name };
        nothing.Clicked = () => Judgement.Decide(this, nothing, report.About, Verdict.Nothing, Load);
        var said = new Label(report.Said) { Rich = true, Verbatim = true, TextSize = 14f, MostLines = 12, Visible = report.Said.Length > 0 };
        var all = new Button("Show all", null, Roles.Quiet) { Name = "all of " + report.About.Name, Visible = report.Said.Length > Short };
        all.Clicked = () => (said.MostLines, all.Visible) = (int.MaxValue, false);
        return new Panel
        {
            Role = Roles.Card,
            Padding = 12f,
            Children =
            {
                new Column
                {
                    Gap = 8f,
                    Children =
                    {
                        new PlayerListing(report.About, new Label(Judgement.NameOf(report.Kind)), () => PlayerDoor.Open(World, report.About, this)),
                        new Row
                        {
                            Gap = 10f,
                            Children =
                            {
                                new Label($"\"{report.By}\" has reported it", Roles.Caption) { Grow = 1f },
                                new Label(Ago.Of(report.Sent), Roles.Caption) { Wrap = false },
                            },
                        },
                        said,
                        all,
                        nothing,
                        AllStaticMemberVariable.IS_ADMIN ? Judgement.Buttons(this, report.About, Load) : null,
                    },
                },
            },
        };
    }
}
