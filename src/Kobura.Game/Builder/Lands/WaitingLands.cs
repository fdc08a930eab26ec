using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Builder;

/// <summary>
/// Lands that the game keeps by itself, until the server has them: it may be gone just when somebody loses a room, or they end the game before it has
/// answered.
/// </summary>
[PartOf(Home.Game)]
public sealed class WaitingLands : Manager<WaitingLands>
{
    private const string Folder = "waiting-lands";

    private const float Pause = 30f;

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    // What the player reads about a land once it is kept, if that isn't the usual.
    private readonly Dictionary<string, Func<string, string>> _news = [];

    private float _until;
    private bool _isBusy;
    private int _turn;

    // Sisters play on one machine, and another server has other accounts.
    private static string Owner => $"{GameState.ServerMark}{AllStaticMemberVariable.basicUser?.accountNumber} ";

    /// <param name="news">Tells the player under which name it is kept; null for what they have built in a room.</param>
    /// <param name="builders">Begin the names of what waits for those whose land it was. Other accounts among them get it, too, when they play here again.</param>
    public static void Add(string land, Func<string, string>? news = null, params IEnumerable<string> builders)
    {
        string time = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH.mm.ss.fffffff}"), file = Owner + time;
        foreach (string builder in builders.Where(static b => b != Owner))
        {
            GameState.Storage.TryWriteText($"{Folder}/{builder}{time}", land);
        }

        if (!GameState.Storage.TryWriteText($"{Folder}/{file}", land))
        {
            // It may be long until the disk has room.
            LandKeeper.KeepUnderName(Instance, land, news ?? Usual, static _ => { }, triesAgain: true);
        }

        if (news is not null)
        {
            Instance._news[file] = news;
        }

        Instance._until = 0f;
    }

    protected override void OnFrame(float seconds)
    {
        _until -= World.Time.RealDelta;
        if (_until > 0f || _isBusy || !GameState.IsRunning)
        {
            return;
        }

        _until = Pause;

        // The account isn't always known when a land comes here.
        string[] waiting =
        [
            .. GameState.Storage.Files(Folder)
                .Where(static f => f.StartsWith(Owner, StringComparison.Ordinal) || f.StartsWith($"{GameState.ServerMark} ", StringComparison.Ordinal)),
        ];
        string file = waiting.Length == 0 ? "" : waiting[_turn++ % waiting.Length];
        if (file.Length > 0 && GameState.Storage.ReadText($"{Folder}/{file}") is { } land)
        {
            _isBusy = true;
            LandKeeper.KeepUnderName(this, land, _news.GetValueOrDefault(file, Usual), isKept =>
            {
                _isBusy = false;
                if (isKept)
                {
                    GameState.Storage.Delete($"{Folder}/{file}");
                }
            }, triesAgain: true);
        }
    }

    private static string Usual(string name) => $"What you have built there is kept as \"{name}\"";
}
