/*
 * Shows the account's statistics as cards in two columns. Begin puts up a spinner and posts the
 * request; the reply replaces it with the figures, or with a failure state that gets Begin to call
 * again.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed class TCG_ManagerStats(TCG_Canvas canvas) : CardPage(canvas)
{
    public override void Begin()
    {
        Children.Set([Sheet("Statistics", "list", new Spinner { Anchor = Engine.Anchor.Center })]);
        TCG_Service.Post(Canvas, "loadMyAccountExtra", reply =>
        {
            var account = Records.TryFromJson<JSONAccountData>(reply.Text);
            var figures = new Grid { Columns = 2, Gap = 10f, Name = "statistics" };
            // Each line is one figure: "Wins = 12" gives the name "Wins" and the value "12". A
            // line without " = " has a single part, which serves as both.
            figures.Children.Add((account?.bulkInfo ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(static line => line.Split(" = ", 2)).Select(static parts => new Panel
                {
                    Role = Roles.Card,
                    Padding = new Edges(16f, 12f),
                    Children = { new Row { Children = { new Label(parts[0]) { Grow = 1f }, new Label(parts[^1], Roles.Heading) { Name = parts[0] } } } },
                }));
            Children.Set([Sheet("Statistics", "list", account is null ? BlankState.Failed(Begin) : figures)]);
        });
    }
}
