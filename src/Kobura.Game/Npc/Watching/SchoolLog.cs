/*
 * Keeps the latest news of the school for SchoolWatch to list. Note doesn't write here directly:
 * it does a TellNews deed with the text's index, and that deed checks the index and the sender
 * before it calls Add.
 */
using System.Collections.Immutable;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Npc;

[PartOf(Home.Map)]
public sealed class SchoolLog : Component
{
    private const int MostLines = 30;

    private const int LinesWithoutRepeat = 3;

    /// <summary>
    /// The index is what is sent, so the order must be the same for everybody in a room. A text
    /// that isn't listed gives −1, which TellNews drops.
    /// </summary>
    public static readonly ImmutableArray<string> AllTexts =
    [
        "has fainted", "was carried to the infirmary", "can't take it any more and runs wild", "was caught littering", "has dropped something", "has tidied up",
        .. Doors.All<GoodsKind>().Select(static g => g.LogText),
    ];

    private readonly List<(string Time, string Who, string Text)> _lines = [];

    /// <summary>The newest first.</summary>
    public IReadOnlyList<(string Time, string Who, string Text)> Lines => _lines;

    /// <param name="text">One of <see cref="AllTexts"/>.</param>
    public static void Note(SceneObject who, string text) => who.World.Do(new TellNews(who.Name, AllTexts.IndexOf(text)));

    internal void Add(string who, string text)
    {
        // A text is left out if one of the three newest lines has it, whoever it was about.
        if (_lines.Take(LinesWithoutRepeat).Any(l => l.Text == text))
        {
            return;
        }

        _lines.Insert(0, (SchoolClock.Instance.Text, who, text));
        // Lines come one at a time, so removing the oldest one is enough to keep the limit.
        if (_lines.Count > MostLines)
        {
            _lines.RemoveAt(MostLines);
        }
    }
}
