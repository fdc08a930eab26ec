using System.Globalization;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Social;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Sends a message to the whole school, or to one player if it begins with "@" and a name. Fields: user_message; bg_highlight, a name of <see
/// cref="ChatStyles"/> or empty; photo, the number of a public photo, or empty; last and amount, as for <see cref="ArchiveGlobalPoll"/>; friend,
/// which may be missing: the account's number for a name between "@" and a colon. Reply: JSON of a <see cref="ChatPage"/> with the newer messages.
/// </summary>
[ReadsOnly]
public sealed class ArchiveChatMessageGlobal(GlobalChat globalChat, Chat chat, Letters letters, CreationStore creations, RateLimits rates) : WebAction
{
    private const int Longest = 800;

    public override async Task<string> Run(Ask ask)
    {
        string text = ask.Text("user_message", Longest).Trim(), background = ask.Optional("bg_highlight");
        long friend = ask.Optional("friend").Length == 0 ? 0 : ask.Account("friend");

        // If these fields were refused after posting, the player would send the message twice.
        var (last, amount) = (ask.Account("last"), ask.Number("amount", 1, 150));
        var page = new ChatPage();
        bool isForOne = text is ['@' or '＠', ..];
        string photo = ask.Optional("photo").Length == 0 ? "" : await Photo(ask);
        if (isForOne && photo.Length > 0)
        {
            (page.Status, page.Message) = ("NOBODY", "A photo can't go to one player alone");
        }
        else if (photo.Length > 0 && !rates.Allows($"photo in chat {ask.Player.Id}", 2, 1, TimeSpan.FromMinutes(1)))
        {
            page.Status = Word(ChatStatus.TooFast);
        }
        else if (isForOne)
        {
            (page.Status, page.Message) = await Whisper(ask, text, friend);
        }
        else
        {
            var draft = new ChatDraft(text, ask.Edition)
            {
                Head = photo, Background = ChatStyles.Backgrounds.Contains(background) ? background : "",
            };
            var (status, said) = await chat.Take(ask.Player.Id, draft);
            (page.Status, page.Message) = (Word(status), WhyNot(status, said));
        }

        page.Rows = await globalChat.Read(ask.Player.Id, ask.Edition, last, amount, 0);
        return Reply.Record(page);
    }

    private async Task<(string Status, string Message)> Whisper(Ask ask, string text, long friend)
    {
        if (await globalChat.Whisper(ask.Player.Id, text, friend) is not { } found)
        {
            return ("NOBODY", "Write a player's name behind the @, and then your message");
        }

        var (status, said) = await chat.Take(
            ask.Player.Id, new ChatDraft(found.Message, ask.Edition), clean => letters.Send(found.Reader, ask.Player.Id, Letter.Message, clean));
        return (Word(status), status == ChatStatus.Ok ? $"Only \"{found.Name}\" reads it" : WhyNot(status, said));
    }

    private static string WhyNot(ChatStatus status, string said) => status is ChatStatus.BadWord or ChatStatus.Contact ? said : "";

    private async Task<string> Photo(Ask ask)
    {
        var photo = await creations.Visible(ask.Player, CreationKind.Find("photo")!, ask.CreationId("photo"));
        return photo.State == CreationState.Public ? $"{ChatStyles.Photo}†{photo.Id.ToString(CultureInfo.InvariantCulture)}" : throw new Refusal("Show it to others first");
    }

    private static string Word(ChatStatus status) => status switch
    {
        ChatStatus.Ok => "OK",
        ChatStatus.BadWord => "BAD_WORD",
        ChatStatus.Contact => "CONTACT",
        ChatStatus.BannedShort => "BANNED_SHORT",
        ChatStatus.BannedLong => "BANNED_LONG",
        ChatStatus.Banned => "BANNED",
        _ => "WAIT",
    };
}
