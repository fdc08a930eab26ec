using System.Globalization;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Social;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Sends a message to the whole school, or to one player if it begins with "@" and a name. Fields: "user_message"; "bg_highlight", the name of a
/// background, or empty; "photo", the number of a public photo, or empty; "last" and "amount", as for <see cref="ArchiveGlobalPoll"/>; "friend",
/// which may be missing: the number of the account whose name stands between "@" and a colon. Reply: JSON of a <see cref="ChatPage"/> with the
/// messages after "last".
/// </summary>
[ReadsOnly]
public sealed class ArchiveChatMessageGlobal(GlobalChat globalChat, Chat chat, Letters letters, CreationStore creations, RateLimits rates) : WebAction
{
    private const int MostLettersWithTags = 800;

    public override async Task<string> Run(Ask ask)
    {
        string text = ask.Text("user_message", MostLettersWithTags).Trim(), background = ask.Optional("bg_highlight");
        long friend = ask.Optional("friend").Length == 0 ? 0 : ask.Account("friend");

        // If these fields were refused after posting, the player would send the message twice.
        var (last, amount) = (ask.Account("last"), ask.Number("amount", 1, 150));
        var page = new ChatPage();
        bool isForOne = text is ['@' or '＠', ..];
        string photo = ask.Optional("photo").Length == 0 ? "" : await ReadPhotoPost(ask);
        if (isForOne && photo.Length > 0)
        {
            (page.Status, page.Message) = ("NOBODY", "A photo can't go to one player alone");
        }
        else if (photo.Length > 0 && !rates.Allows($"photo in chat {ask.Player.Id}", 2, 1, TimeSpan.FromMinutes(1)))
        {
            page.Status = StatusWord(ChatStatus.TooFast);
        }
        else if (isForOne)
        {
            (page.Status, page.Message) = await Whisper(ask, text, friend);
        }
        else
        {
            var draft = new ChatDraft(text, ask.Edition)
            {
                Attachment = photo, Background = ChatStyles.Backgrounds.Contains(background) ? background : "",
            };
            var (status, said) = await chat.Submit(ask.Player.Id, draft);
            (page.Status, page.Message) = (StatusWord(status), ExplanationOf(status, said));
        }

        page.Rows = await globalChat.Read(ask.Player.Id, ask.Edition, last, amount, 0);
        return Reply.Record(page);
    }

    private async Task<(string Status, string Message)> Whisper(Ask ask, string text, long friend)
    {
        if (await globalChat.ParseWhisper(ask.Player.Id, text, friend) is not { } found)
        {
            return ("NOBODY", "Write a player's name behind the @, and then your message");
        }

        var (status, said) = await chat.Submit(
            ask.Player.Id, new ChatDraft(found.Message, ask.Edition), clean => letters.Send(found.Reader, ask.Player.Id, Letter.Message, clean));
        return (StatusWord(status), status == ChatStatus.Ok ? $"Only \"{found.Name}\" reads it" : ExplanationOf(status, said));
    }

    private static string ExplanationOf(ChatStatus status, string said) => status is ChatStatus.BadWord or ChatStatus.ContactDetails ? said : "";

    private async Task<string> ReadPhotoPost(Ask ask)
    {
        var photo = await creations.Visible(ask.Player, CreationKind.Find("photo")!, ask.CreationId("photo"));
        return photo.State == CreationState.Public ? $"{ChatStyles.Photo}†{photo.Id.ToString(CultureInfo.InvariantCulture)}" : throw new Refusal("Show it to others first");
    }

    private static string StatusWord(ChatStatus status) => status switch
    {
        ChatStatus.Ok => "OK",
        ChatStatus.BadWord => "BAD_WORD",
        ChatStatus.ContactDetails => "CONTACT",
        ChatStatus.NewShortBan => "BANNED_SHORT",
        ChatStatus.NewLongBan => "BANNED_LONG",
        ChatStatus.AlreadyBanned => "BANNED",
        _ => "WAIT",
    };
}
