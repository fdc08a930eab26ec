/*
 * Shows the settings for the number of students and things, the mission and the parts of the day.
 * Changes to the configuration go through Keeper.Change, while the mission goes straight to
 * Missions. Parts are edited in the list SCHEDULE_2, and the buttons that alter the whole list
 * call Refill afterwards, because the rows were made for the old one.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

public sealed class SchoolPage : SettingsPage
{
    public const int MostStudents = 30;

    public const int MostThingsOfAKind = 75;

    private const int FewestStudents = 5;

    private const int MostPhases = 10;

    /// <summary>
    /// The choice boxes work with positions in this array, which Fill turns back into names of
    /// phases.
    /// </summary>
    private static readonly DayPhase[] Choices = [.. Enum.GetValues<DayPhase>().Where(static p => p != DayPhase.MISSION_OVER)];

    private readonly Label _missionText = new("");
    private readonly Label _wonText = new("", Roles.Caption);

    /// <summary>
    /// Read anew at each use, because Clear puts another list into the configuration.
    /// </summary>
    private List<string> Phases => Keeper.Config.SCHEDULE_2;

    protected override void Fill()
    {
        AddHeading("When you come to school again");
        AddCount("Students at school", FewestStudents, MostStudents, Keeper.Config.NPC_TO_INSTENTIATE, n => Keeper.Change(c => c.NPC_TO_INSTENTIATE = n));
        AddCount("Litter", 0, MostThingsOfAKind, Keeper.Config.AI_TRASH, n => Keeper.Change(c => c.AI_TRASH = n));
        AddCount("Spilled shakes", 0, MostThingsOfAKind, Keeper.Config.AI_DIRT, n => Keeper.Change(c => c.AI_DIRT = n));
        AddCount("Mangas lying about", 0, MostThingsOfAKind, Keeper.Config.AI_MANGA, n => Keeper.Change(c => c.AI_MANGA = n));

        // The number serves as the position in the choices, with 0 for no mission, so missions
        // must be numbered from 1 in the order of Mission.All.
        AddChoice("Mission", ["No mission", .. Mission.All.Select(static m => m.Name)], Missions.Instance.Chosen?.Number ?? 0, ChooseMission);
        Children.Add(_missionText);
        Children.Add(_wonText);
        // Fills the two labels, which would otherwise stay empty until the player chooses
        // something.
        ChooseMission(Missions.Instance.Chosen?.Number ?? 0);

        AddHeading("The day");
        for (int i = 0; i < Phases.Count; i++)
        {
            // The callback needs its own copy: all callbacks would share i, which equals
            // Phases.Count after the loop.
            int phase = i;
            // MISSION_OVER isn't among the choices and gives -1, which is shown as the first
            // choice, OFF. The stored name stays until the player chooses another.
            int chosen = Array.IndexOf(Choices, Timetable.Read(Phases[i]));
            AddChoice($"Part {i + 1}", [.. Choices.Select(Timetable.NameOf)], Math.Max(0, chosen), c => Keeper.Change(_ => Phases[phase] = Choices[c].ToString()));
        }

        Children.Add(new Row
        {
            Gap = 10f,
            Margin = new Edges(0f, 8f, 0f, 0f),
            Children = { new Button("One part more", Lengthen) { Grow = 1f }, new Button("One part less", Shorten) { Grow = 1f } },
        });
        Children.Add(new Button("Clear", Clear) { Tip = "The whole day becomes one long break" });
    }

    private void ChooseMission(int number)
    {
        // Sets the chosen mission as well as the labels; a number that no mission has, such as 0,
        // leaves none chosen.
        var mission = Missions.Instance.Chosen = Mission.All.FirstOrDefault(m => m.Number == number);
        int won = Mission.All.Count(static m => m.IsWon);
        _missionText.Visible = mission is not null;
        _wonText.Visible = mission is not null || won > 0;
        _missionText.Text = mission?.Instructions ?? "";
        _wonText.Text = mission switch
        {
            null => $"Missions won: {won} of {Mission.All.Count}",
            { IsWon: true } => "You have won this one already",
            _ => "You haven't won this one yet",
        };
    }

    private void AddCount(string name, int least, int most, int value, Action<int> changed) =>
        AddSlider(name, (least, most, 1f), value, static v => $"{v:0}", v => changed((int)v));

    private void Lengthen()
    {
        if (Phases.Count >= MostPhases)
        {
            Keeper.World.Interface.Notice("The day is full", Roles.Failure);
            return;
        }

        // Inserts before the last part, so the end of the day stays the end: A, B, C becomes A, B,
        // OFF, C. With a single part the new one comes first.
        Keeper.Change(_ => Phases.Insert(Math.Max(0, Phases.Count - 1), nameof(DayPhase.OFF)));
        Refill();
    }

    private void Clear()
    {
        // Keeps the number of parts and sets each to OFF.
        Keeper.Change(c => c.SCHEDULE_2 = [.. Phases.Select(static _ => nameof(DayPhase.OFF))]);
        Refill();
    }

    private void Shorten()
    {
        // One part always remains. The last but one goes, so A, B, C becomes A, C.
        if (Phases.Count > 1)
        {
            Keeper.Change(_ => Phases.RemoveAt(Math.Max(0, Phases.Count - 2)));
            Refill();
        }
    }
}
