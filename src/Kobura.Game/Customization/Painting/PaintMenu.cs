/*
 * Puts painting, light, own paintings and online paintings behind four tabs of one menu. Content
 * builds all pages once, and its local Show switches their visibility, refreshes the page that
 * comes up and points the view at what it changes. While the menu is shown, the avatar itself can
 * be painted on, as OnShown lends it the paint page as brush and OnHidden takes it back. Wear is
 * the common end for downloaded and uploaded paintings: it puts them on, keeps the look and shows
 * the avatar.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Painting;

[Screen("painting")]
[MenuDoor("Paint your own", "paint", "Clothes, eyes and hair, by you and by others", Order = 22, Group = MenuGroup.Made)]
public sealed class PaintMenu : SideMenu
{
    private const string Outfit = "outfit";

    private readonly Tabs _tabs = new(["Paint", "Light", "Kept here", "Online"]) { Grow = 1f };
    private PaintPage _paint = null!;
    private int _turnedPages;
    /// <summary>
    /// Set when a painting from the online page was put on, so that the paint page is opened again
    /// on the next visit to its tab rather than at once.
    /// </summary>
    private bool _isPaintPageOutdated;

    protected override string Title => "Paint your own";

    protected override bool IsCrowded => true;

    protected override string Icon => "paint";

    protected override string View => "UNIFORM";

    protected override Widget Content()
    {
        // Must exist before the other pages: OwnPaintings receives it, and Online reads its part
        // while building.
        _paint = new PaintPage(this) { Grow = 1f, PartChanged = LookAtPart };
        var kept = new OwnPaintings(this, _paint) { Visible = false };
        var online = Online();
        var light = new LightPage(World) { Visible = false };
        var links = new OutfitLinks(this) { Visible = false };
        var link = new Button("", null, Roles.Quiet, "link") { Name = "outfit-links", Tip = "Let outfits share their paintings", Padding = 8f, Visible = false };
        link.Clicked = () => links.Visible = link.Selected = !links.Visible;
        _paint.Open();
        _tabs.Changed = Show;
        kept.Opened = () =>
        {
            // Moves the tab strip first, then runs Show by hand so that the page changes with it.
            _tabs.SetSilently(0);
            Show(0);
        };
        return new Column
        {
            Gap = 8f,
            Children = { new Row { Gap = 6f, Children = { _tabs, link } }, links, new Widget { Grow = 1f, Children = { _paint, light, kept, online } } },
        };

        // Indexes follow the names given to the tabs, so a new tab needs its place in the
        // visibility line and in the switch at the end. Both lists are loaded on every visit, not
        // just on the first.
        void Show(int tab)
        {
            (_paint.Visible, light.Visible, kept.Visible, online.Visible) = (tab == 0, tab == 1, tab == 2, tab == 3);
            link.Visible = tab == 3 && (AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.basicUser?.isAdmin() == true);
            // Each change of tab folds the link row away, as its button is visible on the online
            // tab alone.
            links.Visible = link.Selected = false;
            if (tab == 0 && _isPaintPageOutdated)
            {
                // Opened before the switch below runs, because LookAtPart goes by the part the
                // paint page has at that time.
                _isPaintPageOutdated = false;
                _paint.Open();
            }

            (tab switch { 1 => () => Look("FACE"), 2 => (Action)kept.List, 3 => online.List, _ => LookAtPart })();
        }
    }

    protected override void OnShown()
    {
        base.OnShown();
        Touch?.Brush = _paint;
    }

    protected override void OnHidden()
    {
        // Taken back first, so that the avatar no longer holds the page as its brush when the
        // stroke is ended below.
        Touch?.Brush = null;

        // Esc closes the menu even while the mouse button is held.
        _paint.Release();
        base.OnHidden();
    }

    private static string WornOutfit => AvatarStyle.Current.Clothes().uniform_KEY;

    /// <summary>
    /// Evaluated on each listing, so it follows a change of clothes. An outfit the wardrobe doesn't
    /// know gives no materials.
    /// </summary>
    private static IEnumerable<ClothMaterial> WornMaterials =>
        Wardrobe.Shared.Find(Dresser.LookOf(AvatarStyle.Current.MineToWear()).Outfit) is { } worn ? ClothMaterial.All.Where(m => m.IsPartOf(worn)) : [];

    /// <summary>
    /// Searched on each use; null while the interface has no such widget, which is why callers use
    /// ?. on it.
    /// </summary>
    private AvatarTouch? Touch => Interface.Find("avatar") as AvatarTouch;

    private void LookAtPart() => Look(_paint.Part == PaintedPart.Clothes ? "UNIFORM" : _paint.Part == PaintedPart.Eyes ? "EYES" : "FACE");

    private CreationsPage Online()
    {
        // Declared ahead because the Apply action refers to the page it belongs to; it runs only
        // after the assignment.
        CreationsPage page = null!;

        // The player may choose another part while a painting is being uploaded.
        var sent = _paint.Part;
        return page = new(this, "texture", "paint", "Name of this painting", "Wear it")
        {
            Visible = false,
            Present = () =>
            {
                // Fixed at this moment for UploadCategory and Stored: if the player sends hair and
                // then turns to the eyes, the painting is still stored and worn as hair.
                sent = _paint.Part;
                return _paint.File();
            },
            Apply = (painting, file) =>
            {
                // False is returned only for a file that can't be decoded. The missing skill below
                // returns true although nothing is worn, since the player has been told already.
                if (PictureFiles.Decode(file) is null)
                {
                    return false;
                }

                if (!painting.IsOwn && !Skill.OthersPaintings.IsOwned)
                {
                    Interface.Notice($"Buy the skill \"{Skill.OthersPaintings.Title}\" first", Roles.Failure);
                    return true;
                }

                // The file is kept before Wear, which passes on nothing but the painting's number.
                World.Get<Paintings>().Keep(painting.Id, file, painting.IsOwn);

                // If the list is filtered by the player's outfit, all its paintings fit that outfit, even if they were painted for another one.
                Wear(painting.Id, PaintedPart.Find(painting.Category), page.WordOf(Outfit).Length > 0 ? WornOutfit : painting.Text.Split(' ')[0]);
                _isPaintPageOutdated = true;
                MenuAvatar.Play(World, "cheer");
                return true;
            },

            // The avatar wears the uploaded painting by its number, so that other players see it once it is allowed.
            Stored = (id, file) =>
            {
                World.Get<Paintings>().Keep(id, file, isOwn: true);
                Wear(id, sent, "");
            },
            EmptyText = "Paint something, then give it a name here to keep it online. There you can show it to others.",
            IsShared = true,
            OnlyAdminsDecide = true,
            HasPictureData = true,
            HasStepArrows = true,
            Turned = () => AdsEngine.CountClick(ref _turnedPages, AllStaticMemberVariable.AISettings.SHOW_ADS_SHOPDL_AFTER_X_CLICKS()),
            Categories = [.. PaintedPart.All.Select(static p => (p.Slot, p.Name))],
            Facets = () => [(Outfit, "Any outfit", [(WornOutfit, "Your outfit"), .. WornMaterials.Select(static m => (ClothMaterials.Of(WornOutfit, m.Word), m.Name))])],
            UploadCategory = () => sent.Slot,
            UploadText = _paint.Purpose,
        };
    }

    /// <summary>
    /// The outfit is the key of the one the painting is meant for. It decides whether the painting
    /// is combined with the worn one and whether the avatar changes clothes as well.
    /// </summary>
    private void Wear(long painting, PaintedPart part, string outfit)
    {
        var worn = AvatarStyle.Current.Clothes();
        string name = painting.ToString(CultureInfo.InvariantCulture);

        // In the edition with heroes' outfits, each material can have a separate painting.
        bool isMaterial = EditionHas.HeroOutfits && part == PaintedPart.Clothes && worn.uniform_KEY == outfit;
        // For a single material, the number of the worn painting goes into the new name too, so
        // that materials painted earlier aren't lost. This needs the same outfit; otherwise the
        // new painting takes the place of the old one.
        Wearables.PutOn(worn, part, isMaterial ? World.Get<Paintings>().CombineNames(worn.STREAMING_TEXTURE_ASSET.IdOf(part), name) : name);
        AvatarStyle.Current.Keep(worn);
        MenuAvatar.Show(World);
        // Changes clothes only for a known outfit that isn't worn yet and isn't locked; in all
        // other cases the painting stays on the present one.
        if (Wearables.Find(outfit) is { type: "UNIFORM" } clothes && clothes.key != worn.uniform_KEY && !Dressing.Gates.IsLocked(clothes))
        {
            // The trip through JSON makes a separate record that already has the new painting, so
            // the other outfit's key doesn't get into the look kept above.
            var dressed = Records.FromJson<EquippedKobura>(Records.ToJson(worn));
            dressed.uniform_KEY = clothes.key;
            MenuAvatar.Wear(World, dressed);
        }
    }
}
