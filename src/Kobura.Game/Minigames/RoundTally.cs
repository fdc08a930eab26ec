/*
 * Collects how a round ended for each player and turns it into the closing message. The order of
 * the Add calls matters: it gives the places of the winners and, if nobody survives, who was in
 * for longest.
 */
using Kobura.Engine;

namespace Kobura.Game.Minigames;

internal sealed class RoundTally
{
    private readonly List<(int Player, string Name, bool HasWon, int Caught)> _done = [];

    public int Count => _done.Count;

    public bool Has(int player) => _done.Exists(d => d.Player == player);

    public void Add(int player, string name, bool hasWon, int caught) => _done.Add((player, name, hasWon, caught));

    /// <param name="counts">Whether the player with the most catches is the best.</param>
    public Row Show(PartyGame game, bool counts)
    {
        // The sort is stable, so equal catches keep the order of Add: A 2, B 5, C 2 becomes "B 5,
        // A 2, C 2".
        string[] best = counts
            ? [.. _done.OrderByDescending(static d => d.Caught).Select(static d => $"{d.Name} {d.Caught}")]
            : [.. _done.Where(static d => d.HasWon).Select((d, i) => game.SurvivorsWin ? d.Name : $"{i + 1}. {d.Name}")];
        string told = counts ? "The round is over. Caught:" : best.Length > 0 ? "The round is over. Won:" : "The round is over. Nobody has won";
        // Whoever was added last held out longest. This needs at least one entry.
        if (best.Length == 0 && game.SurvivorsWin)
        {
            (told, best) = ("The round is over. In it for longest:", [_done[^1].Name]);
        }

        return game.Message(
            new Label(told, Roles.Caption),
            best.Length == 0 ? null : new Row
            {
                Gap = 8f,
                Children =
                {
                    counts && _done.TrueForAll(static d => d.Caught == 0) ? null : new Icon("trophy", 20f),
                    new Label(string.Join(", ", best)) { Verbatim = true, Bold = true, MaxWidth = 380f },
                },
            });
    }
}
