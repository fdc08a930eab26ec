/*
 * Builds the Face page, where the player picks eyes and face from tiles, a drawing style, and eyes
 * from the shop by colour. Clicks on tiles and cards change the look and then call Show, which
 * marks the choice, saves and redraws the menu's avatar. The tiles write to the small avatar's
 * record, while shop eyes go into the clothes of the current style. ShowEyes fills the list of
 * cards for the chosen colour.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Customization.Dyeing;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

internal sealed class FacePage : Column
{
    [Listed]
    private static readonly LookPage Page = new("Face", "FACE", static () => EditionHas.SmallFigures, static menu => new FacePage(menu));

    private const int ChoicesPerRow = 5;

    /// <summary>
    /// These words serve as menu titles and also as the endings of the item keys that IsOf looks
    /// for, so changing one changes which eyes are found.
    /// </summary>
    private static readonly string[] EyeColors = ["Red", "Black", "Blue", "Mint", "Green", "Lime", "Purple", "Pink", "White", "Orange", "Grey", "Yellow", "Brown"];

    private readonly SideMenu _owner;
    private readonly List<(Button Tile, string Type, int Number)> _tiles = [];
    private readonly ScrollList _eyes = new() { Name = "shop-eyes" };
    private readonly Label _hint = new("Choose a colour to see them", Roles.Caption) { Name = "eyes-hint" };

    private FacePage(SideMenu owner)
    {
        (_owner, Gap) = (owner, 8f);
        Children.Add(Choice("Eyes", SmallLook.Eyes));
        Children.Add(Choice("Face", SmallLook.Face));
        // Needs the tiles, so it comes after both Choice rows have added theirs to _tiles.
        MarkChosen();
        Children.Add(Line(
            "Drawing style",
            new DropDown(DrawingStyle.Titles, DrawingStyle.Chosen, DrawingStyle.Choose)
            {
                Name = "finish", Grow = 1f,
            }));
        // The position in this list is what ShowEyes receives: 0 for the prompt, 1 to 13 for the
        // colours and 14 for All Others.
        Children.Add(Line("Eyes from the shop", new DropDown(["Choose a colour", .. EyeColors, "All Others"], 0, ShowEyes) { Name = "eye-color", Grow = 1f }));
        PictureCard.SetLowCellSize(_eyes);
        Children.Add(new Widget { Grow = 1f, Children = { _eyes, _hint } });
        Children.Add(
            new Row
            {
                Gap = 8f,
                Children =
                {
                    new Button("Dye each part", () => SideMenu.Open(owner.World, ClothTree.Entrance, owner), Roles.Button, "paint")
                    {
                        Name = "dye-parts", Grow = 1f,
                    },
                    ResetButton(owner),
                },
            });
    }

    /// <summary>
    /// The look is reset only after the player confirms the question.
    /// </summary>
    private Button ResetButton(SideMenu owner) =>
        new Button("Reset", () => owner.Interface.Ask(
            "Begin anew?", "Your avatar gets the look with which everybody begins.", "Reset", Reset, "Cancel", destroys: true), Roles.Button, "undo")
        {
            Name = "reset-look",
        };

    private Row Choice(string title, string type)
    {
        var row = new Row { Gap = 6f };
        for (int i = 1; i <= ChoicesPerRow; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy, the click
            // handlers would all see its final value, 6.
            int number = i;
            // Tiles count from 1 but the enums from 0, so tile 3 shows value 2. The feature not
            // being chosen stays at a fixed value, so that the pictures differ in one thing only.
            var (eyes, cheeks) = type == SmallLook.Eyes ? ((FaceShape)(i - 1), Cheeks.Plain) : (FaceShape.Round, (Cheeks)(i - 1));
            var tile = new Button("", null, Roles.Tile)
            {
                Padding = 3f,
                Children = { new FetchedPicture(_owner.World.Get<WardrobePictures>().Of(eyes, cheeks), "smile") { Height = 62f, Fit = Fit.Cover, Radius = 8f } },
                Name = $"{type.ToLowerInvariant()}-{i}",
                Grow = 1f,
                Clicked = () =>
                {
                    SmallLook.Choose(SmallAvatar.Record, type, number);
                    Show();
                },
            };
            row.Children.Add(tile);
            _tiles.Add((tile, type, number));
        }

        row.Grow = 1f;
        return Line(title, row);
    }

    /// <param name="color">Place in the list of colours: 0 for no eyes, the last one for eyes of all other colours.</param>
    private void ShowEyes(int color)
    {
        _hint.Visible = color == 0;
        var eyes = Wearables.All.Where(static w => w.type == PaintedPart.Eyes.PrintSlot);
        // Position 3 gives EyeColors[2], Blue, and so the keys that end in "_blue" in any case. A
        // position past the colours takes the eyes whose key ends in none of them, so that no eyes
        // are left out of the menu.
        _eyes.Show([.. color == 0 ? []
            : color <= EyeColors.Length ? eyes.Where(e => IsOf(e, EyeColors[color - 1]))
            : eyes.Where(static e => !EyeColors.Any(c => IsOf(e, c)))], Card);

        static bool IsOf(JSONUniform eye, string color) => eye.key.EndsWith("_" + color, StringComparison.OrdinalIgnoreCase);
    }

    private PictureCard Card(JSONUniform eye) => new(_owner.World.Get<WardrobePictures>().Of(eye), "smile", eye.name, "", () =>
    {
        var worn = AvatarStyle.Current.Clothes();
        // A click on eyes already worn takes them off; other eyes replace those in the same slot.
        worn[eye.type] = worn[eye.type] == eye.key ? EquippedKobura.Nothing : eye.key;
        AvatarStyle.Current.Keep(worn);
        Show();
    })
    {
        IsLow = true,
        Selected = AvatarStyle.Current.Clothes()[eye.type] == eye.key,
    };

    private static Row Line(string title, Widget choice) => new() { Gap = 10f, Across = Align.Center, Children = { new Label(title) { Width = 84f, Bold = true }, choice } };

    private void Reset()
    {
        // The save game keeps these two fields in the ordinary outfit, so they are emptied there
        // in addition to the small avatar's own reset. This step does not touch rings or things in
        // the hands.
        var besides = SaveGame.Instance.getKoburasEquipment();
        (besides.ASSET_EQUIPS_2_0, besides.STREAMING_TEXTURE_ASSET) = ([], new());
        SaveGame.Instance.ResetSmallAvatar();
        Show();
    }

    private void MarkChosen()
    {
        // Compares with the stored record and not with the last click, so the marks are also right
        // after a reset.
        _tiles.ForEach(static t => t.Tile.Selected = SmallLook.NumberOf(SmallAvatar.Record, t.Type) == t.Number);
        _eyes.Refresh();
    }

    /// <summary>
    /// Call this after the look has changed, since it saves and draws whatever is stored at that
    /// moment.
    /// </summary>
    private void Show()
    {
        MarkChosen();
        SaveGame.Instance.autoSaveReturn();
        MenuAvatar.Show(_owner.World);
    }
}
