using System.Text.Json;
using Kobura.Game.Foundation;
using Kobura.Protocol.Cards;

namespace Kobura.Tour;

/// <summary>Another player at another machine, who plays cards by asking the server.</summary>
internal sealed class CardFriend : IDisposable
{
    private readonly HttpClient _http = new();
    private readonly string _device = Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(32));

    public CardFriend() => Ask("getBasicInformationV3");

    public void Dispose() => _http.Dispose();

    public string Ask(string func, params (string Name, string Value)[] fields)
    {
        var form = fields.Select(static f => KeyValuePair.Create(f.Name, f.Value)).Prepend(new("version", "1.0.0")).Prepend(new("user_phone_id", _device)).Prepend(new("func", func));
        using var reply = _http.PostAsync(AllStaticMemberVariable.CALL_URL_TCG(), new FormUrlEncodedContent(form)).Result;
        return reply.Content.ReadAsStringAsync().Result;
    }

    /// <summary>Puts the next card on the first free slot, if it is their turn.</summary>
    public void Play()
    {
        var turns = JsonSerializer.Deserialize<TCG_JSONTurns>(Ask("statusBattle"))!;
        int slot = Enumerable.Range(1, CardBoard.Slots).FirstOrDefault(s => turns.jsonTCGGameTurns.TrueForAll(t => t.slot_pos != s));
        int card = turns.jsonTCGGameTurns.Count(static t => t.i_am == TCG_JSONTurn.Mine);
        if (slot > 0 && card < CardBoard.HandSize)
        {
            Ask("putCardInPos", ("position", $"{slot}"), ("cardIndex", $"{card}"));
        }
    }
}
