/*
 * Greets a new player with a card that offers three ways to begin: the school story, the looks and
 * the places. The constructor builds it all and decides once, from the save, whether the card is
 * visible. Each way is a button made by Way, and two of them open a side menu by the title of its
 * door.
 */
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

public sealed class FirstWelcome : Panel
{
    public FirstWelcome(World world)
    {
        (Name, Role, Padding) = ("first-welcome", Roles.Card, new Edges(16f, 14f));
        var saved = SaveGame.Instance.newJSON;
        // All three must hold: an edition without small figures, keys not yet learned, and no
        // story variable for the talks with Kimi. That variable counts by being there, whatever
        // its value.
        Visible = !EditionHas.SmallFigures && !saved.jsonConfig.learned.knowsTheKeys
            && saved.jsonStoryMode.storymodeVariablesInt.All(static v => v.variableName != "Talks/Kimi Nakano");
        Children.Add(new Column
        {
            Gap = 10f,
            Children =
            {
                new Label("What shall others call you? The pencil beside your name changes it.", Roles.Caption)
                {
                    // Shown for a name that is longer than five characters and ends in five
                    // digits, so "12345" alone doesn't count.
                    Visible = IsMadeUp(AllStaticMemberVariable.MP_PLAYERS_USER_NAME),
                },
                new Label("What would you like to do?", Roles.Heading),
                Way("play", "Go to school", "Kimi waits at the gate and shows you how to begin.", Journey.School.Begin),
                Way("shirt", "Dress up", "Hair, clothes and colours, as often as you like.", () => Open(world, "Looks")),
                Way("map", "See the world", "An island, a snow village, a fair and more.", () => Open(world, "Places")),
            },
        });
    }

    /// <summary>The server makes up names such as "JollyOtter12345".</summary>
    private static bool IsMadeUp(string name) => name.Length > 5 && name[^5..].All(char.IsAsciiDigit);

    /// <summary>
    /// First throws if no entry has this title, so the texts given above must change together with
    /// the titles of those doors.
    /// </summary>
    private static void Open(World world, string door) => SideMenu.Open(world, MenuDoor.StartMenuEntries.First(d => d.Title == door));

    private static Button Way(string icon, string title, string text, Action clicked) => new()
    {
        Name = "first-" + icon,
        Padding = new Edges(14f, 8f),
        Clicked = clicked,
        Children =
        {
            new Row
            {
                Gap = 14f,
                Across = Align.Center,
                Children = { new Icon(icon, 26f), new Column { Grow = 1f, Children = { new Label(title) { Bold = true }, new Label(text, Roles.Caption) } } },
            },
        },
    };
}
