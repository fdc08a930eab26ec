using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

/// <summary>Looks now and then whether the player has got letters. That also tells friends that the player is here.</summary>
[PartOf(Home.Game)]
public sealed class Mailbox : Manager<Mailbox>
{
    private const float LookEvery = 30f;

    /// <summary>Seconds of writing that a power cut can cost.</summary>
    private const float KeepEvery = 5f;

    private const string Folder = "unsent-letters";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder, Place: ServerFiles.Shared);

    private float _since = LookEvery, _untilKept = KeepEvery;
    private Dictionary<(long From, long To), string>? _unsent;
    private string _kept = "";

    /// <summary>Told when letters came or were read.</summary>
    public event Action? Changed;

    /// <summary>Letters that the player has not read.</summary>
    public int Unread { get; private set; }

    /// <summary>What somebody who plays here has written to another player and not sent yet, by both accounts. It outlasts the game.</summary>
    public Dictionary<(long From, long To), string> Unsent =>
        _unsent ??= (Records.TryFromJson<UnsentLetter[]>(GameState.Storage.TryReadText(File)) ?? []).ToDictionary(static l => (l.From, l.To), static l => l.Text);

    private static string File => ServerFiles.Shared($"{Folder}/letters");

    /// <summary>Looks at once.</summary>
    public void Look()
    {
        _since = 0f;
        WebApi.Ask(this, "checkLogs", null, reply =>
        {
            if (reply.IsOk && int.TryParse(reply[1], NumberStyles.None, CultureInfo.InvariantCulture, out int unread))
            {
                Tell(unread);
            }
        });
    }

    /// <summary>The player has read it, and may have left the inbox by the time the server knows.</summary>
    public void See(Letter letter) =>
        WebApi.Ask(this, "seenMessageLog", [new("id", letter.Id.ToString(CultureInfo.InvariantCulture))], _ => Look());

    protected override void OnFrame(float seconds)
    {
        _since += World.Time.RealDelta;
        if (_since > LookEvery && AllStaticMemberVariable.basicUser is not null)
        {
            Look();
        }

        _untilKept -= World.Time.RealDelta;
        if (_untilKept < 0f)
        {
            _untilKept = KeepEvery;
            KeepUnsent();
        }
    }

    protected override void OnDestroy() => KeepUnsent();

    private void KeepUnsent()
    {
        if (_unsent is null)
        {
            return;
        }

        string now = Records.ToJson(_unsent.Where(static u => u.Value.Length > 0).Select(static u => new UnsentLetter(u.Key.From, u.Key.To, u.Value)).ToArray());
        if (now != _kept)
        {
            _kept = now;
            GameState.Storage.TryWriteText(File, now);
        }
    }

    private void Tell(int unread)
    {
        if (unread > Unread && World.Interface.Screen<ConversationPage>() is null)
        {
            AudioManagerArchive.Instance.playAudioSucess();
            World.Interface.Notice(unread == 1 ? "You have a new letter" : $"You have {unread} new letters");
        }

        if (unread > Unread)
        {
            // One of them can be a yes: who doesn't know a friend as one sees nothing that they build, and hears them less.
            Acquaintances.Instance.Load();
        }

        if (unread != Unread)
        {
            Unread = unread;
            Changed?.Invoke();
        }
    }

    private sealed record UnsentLetter(long From, long To, string Text);
}
