using System.Globalization;
using Kobura.Protocol;
using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Web;

/// <summary>A request of the game for a <see cref="WebAction"/>.</summary>
public sealed class Ask(string func, HttpRequest request, IFormCollection form, string edition)
{
    private Player? _player;

    public string Func { get; } = func;

    public string Edition { get; } = edition;

    /// <summary>Null if the request has no valid device key.</summary>
    public string? DeviceHash { get; } = DeviceKey.Hash(form["user_phone_id"].FirstOrDefault());

    public string ClientNetwork { get; } = request.HttpContext.Connection.RemoteIpAddress.Network();

    public string ServerAddress { get; } = $"{request.Scheme}://{request.Host}";

    public Player Player
    {
        get => _player ?? throw new InvalidOperationException($"{Func} runs without an account");
        set => _player = value;
    }

    /// <summary>
    /// Refuses a request that was meant for another account. If a player deletes an account and the answer is lost, a retry would otherwise delete
    /// the device's next account.
    /// </summary>
    public void CheckIsFor(long account)
    {
        if (long.TryParse(form[TryAgain.AccountField].FirstOrDefault(), NumberStyles.None, CultureInfo.InvariantCulture, out long meant) && account != 0 && meant != account)
        {
            throw new Refusal(TryAgain.OtherAccount);
        }
    }

    public string Text(string field, int longest = 200)
    {
        string text = form[field].FirstOrDefault() ?? throw new Refusal($"The field {field} is missing");
        if (text.Contains('\0'))
        {
            // PostgreSQL can't store this character.
            throw new Refusal($"The field {field} can't be read");
        }

        return text.Length <= longest ? text : throw new Refusal($"The field {field} is too long");
    }

    public string Optional(string field, int longest = 200) => form.ContainsKey(field) ? Text(field, longest) : "";

    public int Number(string field, int smallest, int largest) =>
        int.TryParse(Text(field), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) && number >= smallest && number <= largest
            ? number
            : throw new Refusal($"The field {field} must be a number from {smallest} to {largest}");

    public string Base64(string field, int longest)
    {
        string text = Text(field, longest);
        return text.Length > 0 && System.Buffers.Text.Base64.IsValid(text) ? text : throw new Refusal($"The field {field} can't be read");
    }

    public string Query(string name) => request.Query[name].FirstOrDefault() ?? "";
}
