/*
 * Runs the menu for the look of the player's own avatar: the wardrobe, further pages listed as
 * LookPage, and three stores for whole looks. Content makes all the pages at once and shows the
 * one whose tab is chosen. A look loaded from a store goes through Wear, which adds an undo step
 * before putting it on. Changes in the wardrobe are kept in AvatarStyle and shown by MenuAvatar
 * directly.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Game.UserContent;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>The avatar's look: chooses clothes, and stores looks on this machine or on the server.</summary>
[Screen("looks")]
[MenuDoor("Looks", "shirt", Order = 20, IsInStartMenu = true)]
public sealed class OutfitSaveManager : SideMenu
{
    /// <summary>
    /// Evaluated again at each use. The tabs and the arrays in Content only fit together if IsThere
    /// gives the same answers every time.
    /// </summary>
    private static IEnumerable<LookPage> Pages => Doors.All<LookPage>().Where(static p => p.IsThere());

    /// <summary>
    /// The order of the titles must match pages, enter and views in Content.
    /// </summary>
    private readonly Tabs _tabs = new(["Dress up", .. Pages.Select(static p => p.Title), "Kept here", "Online", "Hangers"]);

    private WardrobePage _dress = null!;
    private bool _hasToldUndo;

    protected override string Title => "Looks";

    protected override string Icon => "shirt";

    protected override string View => "UNIFORM";

    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views => ViewsOfClothes;

    protected override bool IsCrowded => true;

    protected override Widget Content()
    {
        var (here, online) = (Local(), Online());
        // Wear needs _dress only once a look is loaded, so it can be passed on before _dress is
        // set.
        var slots = new AvatarSlotManager(this, Wear);
        _dress = Dress();
        Column[] pages = [_dress, .. Pages.Select(p => p.Make(this)), here, online, slots];
        // What to do when a tab opens, by the same index as pages. With two further pages, "Kept
        // here" is tab 3 and lists its looks each time it is entered.
        Action[] enter = [static () => { }, .. Pages.Select(static _ => (Action)(static () => { })), here.List, online.List, slots.List];
        string[] views = [View, .. Pages.Select(static p => p.View), View, View, View];
        _tabs.Changed = tab =>
        {
            Show(tab);
            Look(views[tab]);
        };
        var all = new Widget { Grow = 1f };
        foreach (var page in pages)
        {
            all.Children.Add(page);
        }

        Frame.TitleRow.Children.Insert(Frame.TitleRow.Children.Count - 1, _dress.SearchField);
        Show(0);
        return new Column { Gap = 8f, Children = { _tabs, all } };

        void Show(int tab)
        {
            for (int i = 0; i < pages.Length; i++)
            {
                pages[i].Visible = i == tab;
            }

            _dress.SearchField.Visible = tab == 0;
            enter[tab]();
        }
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Holds only while the menu is shown; OnHidden takes it back, along with any turn of the
        // avatar.
        World.Get<Graphics>().StaysSharp = true;
    }

    protected override void OnHidden()
    {
        World.Get<Graphics>().StaysSharp = false;
        Face(0f);
        base.OnHidden();
    }

    /// <summary>
    /// Does nothing if there is no avatar or it can't turn to the camera.
    /// </summary>
    private void Face(float away) => Avatar.Own(World)?.Object.Get<TurnsToCamera>()?.Face(away);

    private WardrobePage Dress() => new(this, static () => AvatarStyle.Current.Clothes(), worn =>
    {
        AvatarStyle.Current.Keep(worn);
        MenuAvatar.Show(World);
    })
    {
        WholeLookChanged = () => MenuAvatar.Play(World, "cheer"),
        ViewWanted = view =>
        {
            // The view from behind is no place for the camera: it stays at the usual view and the
            // avatar turns by 150 instead. Any other view turns the avatar back to 0.
            bool isBehind = view == WardrobePage.BehindView;
            Face(isBehind ? 150f : 0f);
            Look(isBehind ? View : view);
        },
    };

    private void Wear(EquippedKobura worn)
    {
        // Must come before the new look is put on, or the last one couldn't be brought back.
        _dress.AddUndoStep();
        MenuAvatar.Wear(World, worn);
        // The hint about "Undo" is given once for each instance of the menu.
        if (!_hasToldUndo)
        {
            _hasToldUndo = true;
            Interface.Notice("\"Undo\" under \"Dress up\" brings your last look back");
        }
    }

    private LocalSlots<EquippedKobura> Local() =>
        new(this, new SaveSlots<EquippedKobura>("outfits-safes"), "shirt", "Name of this look", "Wear it")
        {
            Present = static () => AvatarStyle.Current.Clothes(),
            Apply = Wear,
            EmptyText = "Name the look you wear now to keep it.",
            PictureFolder = "outfits-pictures",
        };

    private CreationsPage Online() => new(this, "outfit", "shirt", "Name of this look", "Wear it")
    {
        Present = static () => Encoding.UTF8.GetBytes(Records.ToJson(AvatarStyle.Current.Clothes())),
        Apply = (_, data) =>
        {
            // Data that can't be read as a look gives false and leaves the avatar as it is.
            if (Records.TryFromJson<EquippedKobura>(Encoding.UTF8.GetString(data)) is not { } worn)
            {
                return false;
            }

            Wear(worn);
            Interface.Notice("Loaded", Roles.Success);
            return true;
        },
        EmptyText = "Looks that you keep online have their place on your server.",
        UploadText = static () => SaveGame.Instance.newJSON.jsonConfig.myIdle.ToString(CultureInfo.InvariantCulture),
    };
}
