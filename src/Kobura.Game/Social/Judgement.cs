/*
 * Offers the measures an administrator can take about a player as a row of buttons, and sends the
 * chosen one to the server. Buttons filters the table All, makes one or more buttons from each
 * entry that remains, and puts a confirming question behind each press. Agreeing calls Decide,
 * which sends the request and, in its callback, plays a sound, shows a notice and runs the
 * caller's done. NameOf stands apart and turns a report's kind into readable words.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>Measures that administrators can take about a player.</summary>
internal static class Judgement
{
    /// <summary>
    /// The order here is the order of the buttons. "{}" in Text is replaced by a name, while
    /// Question is shown as it stands.
    /// </summary>
    private static readonly (Verdict Verdict, string Text, string Question)[] All =
    [
        (Verdict.ChatBan, "No chat for a week", "They can still play and use quick lines."),
        (Verdict.Ban, "No rooms for a week", "They can neither write nor meet others."),
        (Verdict.Termination, "No rooms for ever", "They never meet anybody again."),
        (Verdict.NewName, "Another name than {}", "They get a name from the server, and nobody can be called like that any more."),
        (Verdict.NoPicture, "Take the picture away", "They can choose another one."),
        (Verdict.NoBuilding, "No building with others", "They still build where they play alone."),
        (Verdict.BuildingAgain, "Building with others again", "They build with others as before."),
        (Verdict.NoBan, "Chat and rooms again", "They write to others and meet them as before."),
        (Verdict.NewClanName, "Another name than {}", "The clan gets both names from the server."),
    ];

    /// <summary>
    /// Kinds without an arm of their own, numbers unknown to the enum included, read "Mean to
    /// others".
    /// </summary>
    public static string NameOf(ReportKind kind) => kind switch
    {
        ReportKind.Words => "Bad words",
        ReportKind.Name => "The name",
        ReportKind.Picture => "The picture",
        ReportKind.Room => "The room",
        ReportKind.Clan => "The clan",
        ReportKind.Building => "What they build",
        _ => "Mean to others",
    };

    /// <param name="report">The complaint behind the measure; null for none.</param>
    public static WrapRow Buttons(Screen screen, ListedPlayer about, Action done, OpenReport? report = null)
    {
        var buttons = new WrapRow { Gap = 6f };
        // The current name comes first, then the former ones, and each gets its own NewName
        // button: "Bo" with the former name "Al" gives two.
        string[] names = [about.Name, .. report?.FormerNames ?? []];

        // Take the clan's name from the complaint: the player may be in another clan by now.
        string clan = report?.Kind == ReportKind.Clan ? report.Said.Split('\n')[0] : $"[{about.Clan}] {about.ClanName}";
        // The two lifting measures drop out when there is a report, and the clan measure when
        // there is neither a clan nor a clan complaint. The single empty name gives each other
        // measure exactly one button; an empty array would give none.
        buttons.Children.Add(
            All.Where(v => v.Verdict switch
            {
                Verdict.NewClanName => about.Clan.Length > 0 || report?.Kind == ReportKind.Clan,
                Verdict.BuildingAgain or Verdict.NoBan => report is null,
                _ => true,
            }).SelectMany(v => v.Verdict == Verdict.NewName ? names : v.Verdict == Verdict.NewClanName ? [clan] : [""], (v, name) =>
            {
                string text = v.Text.Replace("{}", $"\"{name}\"", StringComparison.Ordinal);

                string question = $"\"{about.Name}\"\n\n{v.Question}";
                return new Button(text, () => screen.Interface.Ask(text, question, "Do it", () => Decide(screen, buttons, about, v.Verdict, done, report, name), destroys: true))
                {
                    // TrimEnd drops the space that an empty name leaves: "Ban", but "NewName Bo".
                    Name = $"{v.Verdict} {name}".TrimEnd(),
                    Padding = new Edges(12f, 8f),
                };
            }));
        return buttons;
    }

    /// <param name="badName">The name that the player or the clan must give up; empty for other measures.</param>
    public static void Decide(Screen screen, Widget pressed, ListedPlayer about, Verdict verdict, Action done, OpenReport? report, string badName = "") => screen.Send(
        "decideAboutPlayer",
        pressed,
        _ =>
        {
            AudioManagerArchive.Instance.playAudioSucess();
            screen.Interface.Notice("Done", Roles.Success);
            done();
        },
        [
            new("player", about.Id.ToString(CultureInfo.InvariantCulture)), new("verdict", ((int)verdict).ToString(CultureInfo.InvariantCulture)),
            new("picture", about.Picture.ToString(CultureInfo.InvariantCulture)), new("report", (report?.Id ?? 0).ToString(CultureInfo.InvariantCulture)),
            new("name", badName),
        ]);
}
