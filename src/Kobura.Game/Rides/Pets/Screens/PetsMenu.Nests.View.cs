/*
 * Builds what the egg tabs show: the controls for claiming an egg, a card for each egg and each
 * hatched pet, and the text of the About tab. The loaders create the cards from the server's
 * records, and the cards' buttons call the actions that send requests. A card keeps its record in
 * its closures, so a new name is written into that record while the card stays. Other changes
 * replace the cards by loading the tab again.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Protocol.Pets;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

public sealed partial class PetsMenu
{
    /// <summary>
    /// The order gives the index that ShowNests switches on, and OnFrame opens the Pets tab as
    /// index 1. Hidden until OnBuilt finds an edition with eggs.
    /// </summary>
    private readonly Tabs _tabs = new(["Eggs", "Pets", "Memories", "About"]) { Visible = false };
    private readonly Label _delivery = new("") { Name = "delivery" };
    /// <summary>
    /// Starts disabled, because LoadEggs has yet to learn whether an egg is ready.
    /// </summary>
    private readonly Button _take = new("Collect", null, Roles.Primary) { Name = "claim-egg", Enabled = false, Grow = 1f };
    private readonly Button _early = new("Have one now", null, icon: "play") { Name = "early-egg", Grow = 1f, Tip = "For reading a tip, three times a day" };
    private readonly Column _claim = new() { Gap = 8f, Visible = false };

    /// <summary>
    /// World time at which the hatching scene is over, or null while no egg is hatching.
    /// </summary>
    private double? _hatchingEnd;

    /// <summary>
    /// Leaves out null parts, so that a caller can pass a part that depends on a condition, as
    /// EggCard does with its last label.
    /// </summary>
    private static Panel Card(params Widget?[] parts)
    {
        var column = new Column { Gap = 8f };
        foreach (var part in parts)
        {
            if (part is not null)
            {
                column.Children.Add(part);
            }
        }

        return new Panel { Role = Roles.Card, Padding = new Edges(14f, 10f), Children = { column } };
    }

    private static Column About() => new()
    {
        Gap = 10f,
        Children =
        {
            new Label("An egg comes every four hours, and ten can lie in your nests."),
            new Label("Food makes the pet bigger. Love, warmth and luck make it more likely that the egg hatches."),
            new Label("You can care for each egg every half an hour. The first one always hatches."),
            new Label("Two pets follow you wherever you go; twenty can live with you."),
        },
    };

    /// <summary>
    /// The row above the pets, with the toggle for taking all along and the button for a picture.
    /// </summary>
    private Row Company() => new()
    {
        Gap = 10f,
        Across = Align.Center,
        Children =
        {
            new Toggle("All come along when you play alone", SaveGame.Instance.newJSON.jsonConfig.spawnAllPets, on =>
            {
                SaveGame.Instance.newJSON.jsonConfig.spawnAllPets = on;
                SaveGame.Instance.autoSaveReturn();
                Interface.Notice(on ? "All your pets come along when you play alone" : "Only pets that follow come along");
                // The note and the buttons on the cards are worded by whether all pets come, so
                // the tab is loaded again.
                LoadPets();
            }) { Name = "all-pets", Grow = 1f },
            new Button("", () => PhoneCameraManager.Instance.TakePicture(World.First<Camera>()!), icon: "camera") { Name = "picture", Tip = "Take a picture" },
        },
    };

    private Panel EggCard(JSONeggs.JSONegg egg)
    {
        // A name equal to PetRules.EggName is shown in the player's language, any other as it is
        // stored.
        var name = new TextField("Its name", null)
        {
            Name = $"egg-name-{egg.idForMe}", MostLetters = PetRules.MostNameLetters,
            Text = egg.egg_name == PetRules.EggName ? TranslationManager.Instance.Translate(egg.egg_name) : egg.egg_name, Grow = 1f,
        };
        // The handlers read egg.egg_name when they run. Once a new name is kept there, leaving the
        // field compares with that and sends nothing more.
        name.Entered = _ => Rename("updateEggName", "eggId", egg.id, "eggName", name, egg.egg_name, kept => egg.egg_name = kept);
        name.FocusLost = text => RenameIfNew(name, text, egg.egg_name);
        // Created before its action is set, because the action passes the button itself on to the
        // request.
        var open = new Button("Open it", null, Roles.Primary) { Name = $"hatch-{egg.idForMe}" };
        open.Clicked = () => AskToHatch(egg, open);
        // An egg that isn't ready for care has the whole column disabled, and with it the four
        // buttons in its two rows.
        var care = new Column { Gap = 6f, Enabled = egg.egg_ready == 1, Children = { new Row { Gap = 6f }, new Row { Gap = 6f } } };
        foreach (var (how, icon, text) in ((string, string, string)[])
        [
            (PetRules.Love, "heart", "Love"), (PetRules.Warmth, "sun", "Warmth"), (PetRules.Food, "cake", "Food"), (PetRules.Odds, "star", "Luck"),
        ])
        {
            // Hands over the column instead of the single button, so that the request concerns
            // every kind of care for this egg.
            var button = new Button(text, () => Care(egg, how, care), icon: icon) { Name = $"{how}-{egg.idForMe}", Grow = 1f, Padding = 8f };
            // Love and warmth go into the first row, food and luck into the second.
            care.Children[how is PetRules.Love or PetRules.Warmth ? 0 : 1].Children.Add(button);
        }

        return Card(
            new Row { Gap = 10f, Children = { name, open } },
            new Row
            {
                Gap = 10f,
                Across = Align.Center,
                Tip = string.Join('\n', new[]
                {
                    $"Chance to hatch: {egg.egg_success_rate}", egg.eggStatusSummary, $"Egg {egg.idC}, type {egg.egg_type}, here since {Dates.Read(egg.date)}",
                }.Select(TranslationManager.Instance.Translate)),
                Children =
                {
                    new Label("Chance to hatch", Roles.Caption) { Wrap = false },
                    new ProgressBar { Name = $"chance-{egg.idForMe}", Grow = 1f, Height = 8f, Value = ChanceOf(egg) },
                    new Icon("info", 18f),
                },
            },
            care,
            egg.egg_ready == 1 ? null : new Label("The egg rests now. Care for it later", Roles.Caption));
    }

    /// <summary>
    /// Turns the written chance into a share for the bar: "85 %" loses its sign and space and
    /// becomes 0.85. Text that isn't a number gives 0.
    /// </summary>
    private static float ChanceOf(JSONeggs.JSONegg egg) => float.TryParse(egg.egg_success_rate.TrimEnd('%', ' '), CultureInfo.InvariantCulture, out float percent) ? percent / 100f : 0f;

    private Panel PetCard(BasicUser.EggPet pet)
    {
        var kind = PetKind.Numbered(pet.asset_id);
        // Both handlers below share this variable. A kept name is stored in it and in the record,
        // so the next comparison and the next failed request use the new name.
        string called = PetKind.Called(pet.pet_name);
        var name = new TextField("Its name", null) { Name = $"pet-name-{pet.id}", MostLetters = PetRules.MostNameLetters, Text = called, Grow = 1f };
        name.Entered = _ => Rename("updatePetName", "petid", pet.id, "petName", name, called, kept => pet.pet_name = called = kept);
        name.FocusLost = text => RenameIfNew(name, text, called);
        // When all pets come along anyway, being chosen just decides about rooms, so the button
        // speaks of rooms instead of home. A chosen pet while not all come reads "Leave at home".
        string choice = (pet.pet_selected == 1, PetOwner.AllCome(World)) switch
        {
            (true, false) => "Leave at home", (false, false) => "Take along", (true, true) => "Not into rooms", (false, true) => "Into rooms, too",
        };
        var follow = new Button(choice, null, pet.pet_selected == 1 ? Roles.Button : Roles.Primary)
        {
            Name = $"choose-{pet.id}", Grow = 1f,
        };
        follow.Clicked = () => Choose(pet, follow);
        var letGo = new Button("Set it free", null, Roles.Quiet) { Name = $"let-go-{pet.id}" };
        letGo.Clicked = () => AskToLetGo(pet, letGo);
        // An unknown kind leaves its title empty. The date of hatching is read from pet_status.
        return Card(
            new Row { Gap = 10f, Children = { new Icon("paw", 24f), name } },
            new Row
            {
                Gap = 10f,
                Children =
                {
                    new Label(kind?.Title ?? "", Roles.Caption) { Grow = 1f },
                    new Label($"Hatched on {Dates.Read(pet.pet_status)}", Roles.Caption) { Wrap = false },
                },
            },
            new Row { Gap = 8f, Children = { follow, letGo } });
    }
}
