/*
 * Keeps a choice of colours apart from the worn look until the player saves it. Content reads the
 * stored dyes and hair colour into _dyes and _hair; choosing a row opens the picker for it, and
 * Paint changes the choice. TryOn then rebuilds the rows and dresses the avatar in the result.
 * Keep writes the choice into Worn and hands that to AvatarStyle, whereas taking off a handmade
 * thing is stored at once.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Customization.Handmade;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dyeing;

/// <summary>Lets the player dye the avatar's outfit and hair, and take off handmade things.</summary>
[Screen("cloth-tree")]
public sealed class ClothTree : SideMenu
{
    /// <summary>
    /// Looked up by the whole id, then by the section before the first dot: "top.vest" gives
    /// "Vest", "top.sleeve" gives "Top", and an id with neither gives "Trimming".
    /// </summary>
    private static readonly Dictionary<string, string> Names = new()
    {
        ["legs"] = "Legs",
        ["socks"] = "Socks",
        ["shoes"] = "Shoes",
        ["skirt"] = "Skirt",
        ["top"] = "Top",
        ["top.shirt"] = "Shirt",
        ["top.coat"] = "Coat",
        ["top.vest"] = "Vest",
        ["collar"] = "Collar",
        ["hood"] = "Hood",
        ["scarf"] = "Scarf",
        ["belt"] = "Belt",
        ["bow"] = "Ribbon",
        ["tie"] = "Tie",
    };

    private readonly ScrollList _rows = new() { Name = "cloth-rows", RowHeight = 44f, Gap = 4f, Grow = 1f };
    private readonly ColorPicker _picker = new() { Name = "cloth-color", Visible = false };
    private readonly Button _plain = new("As it was", null, Roles.Button, "undo") { Name = "undyed", Grow = 1f };
    private readonly Button _save = new("Keep it", null, Roles.Primary) { Name = "keep-dyes", Grow = 1f };
    private Dictionary<string, Color> _dyes = [];
    /// <summary>
    /// Id of the selected row: an area of the outfit, "HAIR", or "@" and the ids of a handmade
    /// thing.
    /// </summary>
    private string _chosen = "";
    private Color _hair;

    public static MenuDoor Entrance { get; } = new("cloth-tree", "What you wear", "paint");

    protected override string Title => "What you wear";

    protected override string Icon => "paint";

    protected override string View => "UNIFORM";

    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views => ViewsOfClothes;

    private EquippedKobura Worn { get; } = AvatarStyle.Current.Clothes();

    protected override Widget Content()
    {
        _dyes = ClothDyes.Read(Worn.uniform_KEY, Worn.dyes);
        _hair = EquippedKoburaTransfer.Of(Worn).GetColor("HAIR");
        _picker.Changed = Paint;
        _plain.Clicked = Clear;
        _save.Clicked = Keep;
        Show();
        return new Column { Gap = 12f, Children = { _rows, _picker, new Row { Gap = 10f, Children = { _plain, _save } } } };
    }

    protected override void OnHidden()
    {
        // Also needed when nothing was kept, because the avatar may still wear colours that were
        // only tried on.
        MenuAvatar.Show(World);
        base.OnHidden();
    }

    private void Show()
    {
        var look = EquippedKoburaTransfer.Of(Worn);
        // Without dyes, the look leads to the plain outfit, whose own colours are listed for the
        // parts that _dyes doesn't hold.
        look.dyes = "";
        string outfit = Dresser.LookOf(look).Outfit;
        (string Id, string Text, Color? Color)[] rows =
        [
            .. ClothDyes.AreasOf(outfit)
                .Select(a => (a.Id, Names.GetValueOrDefault(a.Id, Names.GetValueOrDefault(a.Id.Split('.')[0], "Trimming")),
                    (Color?)_dyes.GetValueOrDefault(a.Id, a.Color))),
            ("HAIR", "Hair", _hair),
            .. Worn.ASSET_EQUIPS_2_0.Select(a => ("@" + a.asset_id + a.combination_name, World.Get<HandmadeThings>().NameOf(a), (Color?)null)),
        ];
        _rows.Show(rows, Row);
    }

    /// <summary>
    /// A null colour marks a handmade thing: it gets a star and a button to take it off instead of
    /// a colour spot.
    /// </summary>
    private Row Row((string Id, string Text, Color? Color) row) => new()
    {
        Gap = 8f,
        Across = Align.Center,
        Children =
        {
            row.Color is { } color ? new ColorSpot(color) { Width = 26f, Height = 26f } : new Icon("star", 22f),
            new Button("", () => Choose(row.Id, row.Color), Roles.Item)
            {
                Name = "area " + row.Id, Grow = 1f, Selected = row.Id == _chosen,
                Children = { new Label(row.Text) { Wrap = false, Verbatim = row.Color is null } },
            },
            row.Color is null ? new Button("", () => TakeOff(row.Id), Roles.Quiet, "close") { Name = "take-off", Tip = "Take it off", Padding = 6f } : null,
        },
    };

    private void Choose(string id, Color? color)
    {
        _chosen = id;
        _picker.Visible = color is not null;
        // A change reported here would reach Paint and dye the part as soon as it was chosen.
        _picker.SetSilently(color ?? Color.White);
        _rows.Refresh();
    }

    /// <summary>
    /// The limit matches ClothDyes.Read, which reads no more than 16 parts, so further ones would
    /// be lost. Parts already dyed can still be repainted at the limit, and hair doesn't count.
    /// </summary>
    private void Paint(Color color)
    {
        if (_chosen == "HAIR")
        {
            _hair = color;
        }
        else if (_dyes.Count >= ClothDyes.MostDyedParts && !_dyes.ContainsKey(_chosen))
        {
            Interface.Notice($"{ClothDyes.MostDyedParts} parts of an outfit can be dyed", Roles.Failure);
            return;
        }
        else
        {
            _dyes[_chosen] = color;
        }

        TryOn();
    }

    /// <summary>
    /// Removes all dyes, but returns the hair to the colour last kept in Worn. Nothing is stored
    /// until Keep.
    /// </summary>
    private void Clear()
    {
        _dyes.Clear();
        _hair = EquippedKoburaTransfer.Of(Worn).GetColor("HAIR");
        _picker.Visible = false;
        TryOn();
    }

    private void TryOn()
    {
        Show();
        var look = AvatarStyle.Current.MineToWear();
        // Shows the choice on the avatar without touching Worn.
        look.dyes = ClothDyes.Write(Worn.uniform_KEY, _dyes);
        (look.hair_R, look.hair_G, look.hair_B) = (_hair.R / 255f, _hair.G / 255f, _hair.B / 255f);
        Avatar.Own(World)?.Object.Dress(look);
    }

    private void TakeOff(string id)
    {
        Worn.ASSET_EQUIPS_2_0.RemoveAll(a => "@" + a.asset_id + a.combination_name == id);
        // Must come before TryOn, which starts from the look that AvatarStyle holds. Worn still
        // has its stored dyes, so colours being tried on aren't saved along with this.
        AvatarStyle.Current.Keep(Worn);
        TryOn();
    }

    private void Keep()
    {
        AudioManagerArchive.Instance.playAudioSucess();
        // Empty text if no part is dyed.
        Worn.dyes = ClothDyes.Write(Worn.uniform_KEY, _dyes);
        Worn.SetColor("HAIR", _hair);
        AvatarStyle.Current.Keep(Worn);
        QuessaStatistics.Instance.postLook();
        MenuAvatar.Show(World);
        Interface.Notice("Saved", Roles.Success);
    }
}
