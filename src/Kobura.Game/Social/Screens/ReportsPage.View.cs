using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Social;

public sealed partial class ReportsPage
{
    private readonly Column _list = new() { Gap = 12f };
    private readonly Widget _state = new();

    protected override Widget Content() => new Widget { Children = { new ScrollView { Name = "reports", Children = { _list } }, _state } };

    private Panel Entry(OpenReport report)
    {
        var nothing = new Button("Nothing wrong", null, Roles.Button, "check") { Name = "nothing wrong " + report.About.Name };
        nothing.Clicked = () => Judgement.Decide(this, nothing, report.About, Verdict.Nothing, Load);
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
                        report.Said.Length > 0 ? new Label(report.Said) { Rich = true, Verbatim = true, TextSize = 14f, MostLines = 12 } : null,
                        nothing,
                        AllStaticMemberVariable.IS_ADMIN ? Judgement.Buttons(this, report.About, Load) : null,
                    },
                },
            },
        };
    }
}
