/*
 * Acts as a second player without a window, sending the same kind of form requests as the game.
 * Everything goes through Ask, which identifies the player by the device key, so one instance
 * stays one player. EarnCard fights battles against the computer until a card is won and released
 * for trade, and PlayNextCard makes one move in a running battle.
 */
using System.Text.Json;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Tour;

/// <summary>Plays cards for a player through requests to the server.</summary>
/// <param name="device">The player's device; null for a new player.</param>
internal sealed class CardFriend(string? device = null) : IDisposable
{
    private readonly HttpClient _http = new();
    /// <summary>
    /// 32 random bytes give 64 lowercase hexadecimal digits.
    /// </summary>
    private readonly string _device = device ?? Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(32));

    /// <summary>The player's account, made at the first call.</summary>
    public JSONAccountData Account
    {
        get
        {
            // This call makes the account of a new player, so it has to come before loading it;
            // its answer isn't needed.
            Ask("getBasicInformationV3");
            return JsonSerializer.Deserialize<JSONAccountData>(Ask("loadMyAccount"))!;
        }
    }

    public void Dispose() => _http.Dispose();

    /// <summary>
    /// Blocks until the answer is there. The status code isn't looked at, so an error page comes
    /// back as text like any other answer.
    /// </summary>
    public string Ask(string func, params (string Name, string Value)[] fields)
    {
        // Each Prepend puts its field in front, so the form begins with func, user_phone_id and
        // version, followed by the caller's fields.
        var form = fields.Select(static f => KeyValuePair.Create(f.Name, f.Value))
            .Prepend(new("version", "1.0.0")).Prepend(new("user_phone_id", _device)).Prepend(new("func", func));
        using var reply = _http.PostAsync(AllStaticMemberVariable.CALL_URL_TCG(), new FormUrlEncodedContent(form)).Result;
        return reply.Content.ReadAsStringAsync().Result;
    }

    public TCG_JSONCard EarnCard()
    {
        // Read only for its requests, which make sure that the account exists.
        _ = Account;
        while (true)
        {
            var deal = JsonSerializer.Deserialize<TCG_JSONDeal>(Ask("battleAI", ("opponentKey", "Kimi_Nakano")))!;
            var battle = new ComputerBattle(deal);
            // The player's cards are played in order, counted from 0, each into the first empty
            // slot, counted from 1. Between them the computer answers.
            for (int card = 0; !battle.IsOver;)
            {
                _ = battle.IsMyTurn ? battle.Play(card++, Enumerable.Range(1, CardBoard.Slots).First(s => battle.Board[s] is null)) : battle.Answer();
            }

            // The server pays nothing for a battle that ends sooner than a player could finish it.
            Thread.Sleep(ComputerBattle.ShortestBattle);
            Ask("getRewards", ("secretKey", deal.secret), ("gameLog", battle.gameLog));
            string won = Ask("getRewardRandomCard", ("rarity", "COMMON"));
            // A card comes as JSON, so any other first character means that nothing was won. In
            // that case, or if the card can't be released for trade, another battle begins.
            if (won[0] == '{' && JsonSerializer.Deserialize<TCG_JSONCards>(won)!.jsonTCGCards[0] is var taken
                && Ask("updateToggleTradeCard", ("toggleCardId", taken.id)).StartsWith("OK", StringComparison.Ordinal))
            {
                return taken;
            }
        }
    }

    /// <summary>The server refuses the card if it isn't this player's turn.</summary>
    public void PlayNextCard()
    {
        var turns = JsonSerializer.Deserialize<TCG_JSONTurns>(Ask("statusBattle"))!;
        // Slots count from 1, so 0 means that no slot is free.
        int slot = Enumerable.Range(1, CardBoard.Slots).FirstOrDefault(s => turns.jsonTCGGameTurns.TrueForAll(t => t.slot_pos != s));
        // The player's turns so far are also the index of the next card: after two turns it is
        // card 2, the third in the hand.
        int card = turns.jsonTCGGameTurns.Count(static t => t.i_am == TCG_JSONTurn.Mine);
        if (slot > 0 && card < CardBoard.HandSize)
        {
            Ask("putCardInPos", ("position", $"{slot}"), ("cardIndex", $"{card}"));
        }
    }
}
