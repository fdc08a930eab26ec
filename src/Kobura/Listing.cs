/*
 * Serves the start options: Print lists the names in the catalogue, and Enter decides what the
 * game opens with. Enter settles edition and room first, then tries the request as a scene, a
 * template and a screen, in that order. A name that fits nothing ends in an OptionException.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura;

internal static class Listing
{
    public static void Print(Catalogue catalogue)
    {
        Print("Scenes", catalogue.SceneNames);
        Print("Screens", catalogue.ScreenNames);
        Print("Templates", catalogue.TemplateNames);
    }

    public static void Enter(World world, Options options)
    {
        // A room without an edition gets "QZ"; with neither, this block is skipped. Enum.Parse
        // throws if the edition's name is unknown.
        if ((options.Edition ?? (options.Room is null ? null : "QZ")) is { } edition)
        {
            var chosen = Enum.Parse<AllStaticMemberVariable.GAME_SET>(edition);
            // With a scene or thing to show, the edition is only chosen and the code below opens
            // what was asked for. Otherwise the edition begins here, and a scene given with a room
            // serves as the room's map.
            if (options.Room is null && (options.Scene ?? options.ShownThing) is not null)
            {
                EditionStart.Choose(world, chosen);
            }
            else
            {
                EditionStart.Begin(world, chosen);
                if (options.Room is { } room)
                {
                    // Checked only now, because the edition decides which maps have rooms.
                    if (options.Scene is { } map && !RoomVisit.HasMap(map))
                    {
                        throw new OptionException($"There are no rooms in \"{map}\"");
                    }

                    RoomVisit.Instance.EnterFromStartMenu(room, options.Scene);
                }

                return;
            }
        }

        var catalogue = world.Catalogue;
        if (options.Scene is { } scene && !catalogue.HasScene(scene))
        {
            throw new OptionException($"There is no scene \"{scene}\"; --list names all");
        }

        // ShownThing wins over Scene if both are given, though the scene's name has been checked
        // by then.
        if ((options.ShownThing ?? options.Scene) is not { } asked)
        {
            EditionStart.BeginGame(world);
            return;
        }

        if (options.ShownThing is null || catalogue.HasScene(asked))
        {
            world.EnterScene(asked);
            return;
        }

        string name = FullName(catalogue, asked);
        if (catalogue.HasTemplate(name))
        {
            ShowRoom.Show(world, name, options.IsTurning);
        }
        else if (catalogue.ScreenNames.Contains(name))
        {
            // A screen brings no scene along, so this camera supplies the background behind it.
            world.Create("Backdrop").Add<Camera>(static c => c.Background = Color.FromHex("#9CC4DC"));
            world.Interface.Open(name);
        }
        else
        {
            throw new OptionException($"There is nothing called \"{asked}\"; --list names all");
        }
    }

    /// <summary>
    /// Tries the exact name, then the exhibits' folder, then the first template whose path ends in
    /// the name: "WEAPON_HAMMER" lies in two folders, and the first listed wins. An unknown name
    /// comes back unchanged, and Enter then rejects it.
    /// </summary>
    private static string FullName(Catalogue catalogue, string name) =>
        catalogue.HasTemplate(name) || catalogue.HasScreen(name) ? name
        : catalogue.HasTemplate(Exhibits.Folder + name) ? Exhibits.Folder + name
        : catalogue.TemplateNames.FirstOrDefault(n => n.EndsWith("/" + name, StringComparison.Ordinal)) ?? name;

    private static void Print(string title, IEnumerable<string> names)
    {
        Console.WriteLine(title);
        foreach (string name in names)
        {
            Console.WriteLine("  " + name);
        }
    }
}
