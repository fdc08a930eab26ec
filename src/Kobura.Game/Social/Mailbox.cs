using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

/// <summary>Asks the server now and then for new letters, and keeps unsent ones. The requests also show friends that the player is online.</summary>
[PartOf(Home.Game)]
public sealed class Mailbox : Manager<Mailbox>
{
    // The requests also show friends that the player is online.
    private const float RequestSeconds = 30f;

    private const string Folder = "unsent-letters";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder, Place: ServerFiles.Shared);

    private readonly Draft<UnsentLetter[]> _unsent = new(static () => ServerFiles.Shared($"{Folder}/letters"));
    private float _secondsSinceRequest = RequestSeconds;

    public event Action? UnreadChanged;

    public int Unread { get; private set; }

    private static long OwnAccount => AllStaticMemberVariable.basicUser?.accountNumber ?? 0;

    /// <param name="to">Account of the receiver: 0 for the whole school, the player's own account for the text on the player's page.</param>
    public string UnsentTo(long to) => Array.Find(_unsent.Value ?? [], l => (l.From, l.To) == (OwnAccount, to))?.Text ?? "";

    public void KeepUnsent(long to, string text)
    {
        var others = (_unsent.Value ?? []).Where(l => (l.From, l.To) != (OwnAccount, to));
        _unsent.Value = text.Length > 0 ? [.. others, new(OwnAccount, to, text)] : [.. others];
    }

    public void Look()
    {
        _secondsSinceRequest = 0f;
        WebApi.Ask(this, "checkLogs", null, reply =>
        {
            if (reply.IsOk && int.TryParse(reply[1], NumberStyles.None, CultureInfo.InvariantCulture, out int unread))
            {
                SetUnread(unread);
            }
        });
    }

    public void MarkAsRead(Letter letter) =>
        WebApi.Ask(this, "seenMessageLog", [new("id", letter.Id.ToString(CultureInfo.InvariantCulture))], _ => Look());

    protected override void OnFrame(float seconds)
    {
        _secondsSinceRequest += World.Time.RealDelta;
        if (_secondsSinceRequest > RequestSeconds && AllStaticMemberVariable.basicUser is not null)
        {
            Look();
        }
    }

    private void SetUnread(int unread)
    {
        if (unread > Unread && World.Interface.Screen<ConversationPage>() is null)
        {
            AudioManagerArchive.Instance.playAudioSucess();
            World.Interface.Notice(unread == 1 ? "You have a new letter" : $"You have {unread} new letters");
        }

        if (unread > Unread)
        {
            // A new letter can be about a friendship, so the list of friends is loaded again.
            Acquaintances.Instance.Load();
        }

        if (unread != Unread)
        {
            Unread = unread;
            UnreadChanged?.Invoke();
        }
    }

    private sealed record UnsentLetter(long From, long To, string Text);
}
