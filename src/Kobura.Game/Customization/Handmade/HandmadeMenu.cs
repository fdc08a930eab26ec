/*
 * Shows the menu in which players find, wear, build and clone handmade things. Content makes all
 * pages once, and its local Show makes the page of the chosen tab visible and fills its list, so
 * tabs and pages must stay in the same order. A downloaded file arrives as bytes in an Apply
 * callback, is read as a HandmadeThing and then goes on to ThingWearing or the Workbench.
 * ReopenAfterWorkbench is the way back: it reads the flags that the workbench has left and picks
 * the page to show.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Builder;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

[Screen("handmade")]
[MenuDoor("Handmade things", "star", "Built from small parts, to wear", Order = 23, Group = MenuGroup.Made)]
public sealed class HandmadeMenu : SideMenu
{
    /// <summary>
    /// Must match the place of "Built" among the tab labels and of the player's own page in Show's
    /// array.
    /// </summary>
    private const int BuiltTab = 1;

    /// <summary>
    /// "Clone" must stay last: FindOriginal picks the last tab, and without that label the first
    /// four numbers still fit their pages.
    /// </summary>
    private readonly Tabs _tabs = new(EditionHas.ClonedThings ? ["Find", "Built", "Worn", "Makers", "Clone"] : ["Find", "Built", "Worn", "Makers"])
    {
        Name = "handmade-tabs", Grow = 1f,
    };

    private readonly Toggle _alone = new("Take all others off first") { Name = "wear-alone" };

    /// <summary>
    /// Both are null until Content has run. The callbacks read the fields only when they are
    /// called, which is why Online can mention _online while it is still being made.
    /// </summary>
    private CreationsPage _online = null!, _clones = null!;
    private int _turnedPages;

    protected override string Title => "Handmade things";

    protected override bool IsCrowded => true;

    protected override string Icon => "star";

    protected override string View => "UNIFORM";

    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views => [("FACE", "smile", "Face"), ("UNIFORM", "shirt", "Clothes"), ("FAR", "person", "From afar")];

    private HandmadeThings Things => World.Get<HandmadeThings>();

    public static void ReopenAfterWorkbench(World world)
    {
        // Does nothing unless the player has just left the workbench.
        if (world.Get<Workbench>() is { HasPlayerLeft: true } bench)
        {
            // The upload flag is copied before both flags are cleared. Clearing them keeps the
            // next call from opening the menu again.
            bool hasUploaded = bench.HasUploadedClone;
            (bench.HasPlayerLeft, bench.HasUploadedClone) = (false, false);
            // First throws if no menu entry has this screen name, so the text must match the one
            // in the Screen attribute.
            Open(world, MenuDoor.MoreMenuEntries.First(static d => d.Screen == "handmade"));
            if (hasUploaded)
            {
                world.Interface.Screen<HandmadeMenu>()?._online.ShowOwn();
            }
            else
            {
                // Without an upload, the player returns to the things kept on this machine, where
                // saved work can be put on.
                world.Interface.Screen<HandmadeMenu>()?._tabs.Index = BuiltTab;
                if (bench.HasUnsavedWork)
                {
                    world.Interface.Notice("What you began still lies on the workbench. Save it there to wear it.");
                }
            }
        }
    }

    protected override Widget Content()
    {
        // The fields are set here, before Show and the handlers below can need the pages.
        var (online, own, worn, makers, clones) =
            (_online = Online(), new OwnThingsPage(this), new WornThingsPage(this), new MakersPage(this, "handmade"), _clones = Clones());
        _tabs.Changed = _ => Show();
        _alone.Changed = _ => online.Refresh();
        // After an upload, the player is taken to the first tab to see the new creation. Show must
        // come before ShowOwn, as it lists everybody's things and would otherwise replace the
        // player's own.
        own.Uploaded = () =>
        {
            _tabs.SetSilently(0);
            Show();
            online.ShowOwn();
        };
        Show();
        return new Column
        {
            Gap = 12f,
            Children =
            {
                new Row
                {
                    Gap = 10f,
                    Children =
                    {
                        _tabs,
                        new Button("Build", () => Workbench.Go(World), Roles.Primary, "puzzle") { Name = "to-workbench", Tip = "Build something on the workbench" },
                    },
                },
                _alone,
                new Widget { Grow = 1f, Children = { online, own, worn, makers, clones } },
            },
        };

        // Brings the pages in line with the chosen tab. The array has five pages even when there
        // are four tabs; the clones page then just stays hidden.
        void Show()
        {
            (Widget Page, Action List)[] pages = [(online, online.ShowEverybodys), (own, own.List), (worn, worn.List), (makers, makers.List), (clones, clones.ShowEverybodys)];
            foreach (var (page, _) in pages)
            {
                page.Visible = page == pages[_tabs.Index].Page;
            }

            // Uses the visibility set in the loop above, so it must come after it. Only admins see
            // the toggle, and only on the first page; a missing user doesn't count as an admin.
            _alone.Visible = online.Visible && (AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.basicUser?.isAdmin() == true);
            pages[_tabs.Index].List();
        }
    }

    /// <summary>
    /// A toggle that is still on but hidden doesn't count, so it has no effect once Show has hidden
    /// it.
    /// </summary>
    private bool WearsAlone => _alone is { Value: true, Visible: true };

    /// <summary>
    /// The plain number serves as the thing's name in looks, where HandmadeThings takes a number
    /// for a thing from the server. The invariant culture keeps it the same in all languages.
    /// </summary>
    private static string NameOf(ListedCreation listed) => listed.Id.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Offered only where the edition has clones, so the last tab is "Clone": with five tabs,
    /// number 4. The tab is changed before the search, because Show fills the page with everybody's
    /// things and would replace the result. A text of "57" is searched as "#57".
    /// </summary>
    private void FindOriginal(ListedCreation clone)
    {
        _tabs.Index = _tabs.Children.Count - 1;
        _clones.ShowFound("#" + clone.Text);
    }

    /// <summary>
    /// The page of things from the server. Pressing its button downloads the file, stores it
    /// through HandmadeThings.Keep and puts the thing on or takes it off.
    /// </summary>
    private CreationsPage Online() => new(this, "handmade", "star", "", "Wear it")
    {
        Apply = (listed, file) =>
        {
            string name = NameOf(listed);
            // Keep must come first, since wearing looks the thing up by its name. A file that
            // can't be read as a thing gives false, and nothing is worn.
            if (Things.Keep(name, file) is not { } thing)
            {
                return false;
            }

            // The entry for the player's look. Its live value is 1 for a public creation and 0 in
            // any other state.
            var worn = new Asset20 { asset_id = name, assetName = listed.Name, category = listed.Category, live = listed.State == CreationState.Public ? 1 : 0 };
            ThingWearing.PutOnOrTakeOff(this, thing, worn, _online.Refresh, WearsAlone);
            return true;
        },
        EmptyText = "Build something on the workbench and upload it at \"Built\". Then you can show it to others.",
        IsShared = true,
        OnlyAdminsDecide = true,
        IsLasting = true,
        HasTraits = true,
        IsLockedWhileChecked = true,
        IsWorn = static listed => ThingWearing.IsWorn(NameOf(listed)),
        UseLabelOf = listed => WearsAlone ? "Wear it" : ThingWearing.ButtonText(World, NameOf(listed)),
        HasWidePictures = true,
        HasViews = true,
        Categories = [.. HandmadeThing.Categories.Select(static c => (c, c))],
        Facets = static () => [("place", "Anywhere", [.. BodyPlace.All.Select(static p => (p.Bone, p.Text))])],

        // The text of a clone is the number of its original, which is always lower.
        Details = static listed => long.TryParse(listed.Text, NumberStyles.None, CultureInfo.InvariantCulture, out long from) && from < listed.Id
            ? $"Weighs {listed.Weight}  #{listed.Id}, made from number {listed.Text}"
            : $"Weighs {listed.Weight}  #{listed.Id}",
        ReadyPicture = PictureOf,
        Turned = () => AdsEngine.CountClick(ref _turnedPages, AllStaticMemberVariable.AISettings.SHOW_ADS_AFTER_X_CLICKS()),
        MoreActions =
        [
            new(
                "contains", "list", "What it is built from", static c => c.State == CreationState.Public,
                (listed, _) => Interface.Tell(
                    "Built from", $"{InWords(listed, "part", ThingKind.NameOf)}\n{TranslationManager.Instance.Translate("Worn here")}: "
                        + InWords(listed, "place", static bone => BodyPlace.Of(bone).Text))),
            new(
                "original", "link", "What it was made from", static c => EditionHas.ClonedThings && SharedFiles.IsNumber(c.Text),
                (listed, _) => FindOriginal(listed)),
            new(
                "modify", "puzzle", "Make something of your own from it", static c => c.IsOwn || c.Traits.HasFlag(CreationTraits.Reusable),
                (listed, pressed) => new CreationLibrary(this, "handmade").Download(listed, pressed, file =>
                {
                    // A file that is missing or can't be read leaves the player in this menu.
                    if (Read(file) is { } thing)
                    {
                        Workbench.Go(this, thing);
                    }
                })),
        ],
    };

    /// <summary>
    /// Like Online, but the file goes to the workbench: it isn't stored through Keep, and nothing
    /// is put on.
    /// </summary>
    private CreationsPage Clones() => new(this, "handmade", "star", "", "Clone it")
    {
        Edition = "QZ",
        Apply = (listed, file) =>
        {
            if (Read(file) is not { } thing)
            {
                return false;
            }

            Workbench.Clone(this, listed, thing);
            return true;
        },
        EmptyText = "Nothing here yet",
        IsShared = true,
        OnlyAdminsDecide = true,
        IsLasting = true,
        HasWidePictures = true,
        HasViews = true,
        Categories = [.. HandmadeThing.Categories.Select(static c => (c, c))],
        Details = static listed => $"Weighs {listed.Weight}  #{listed.Id}",
        ReadyPicture = PictureOf,
    };

    /// <summary>
    /// The thing is fetched and read inside the callback. If the file is missing or unreadable, the
    /// callback returns null instead of an item.
    /// </summary>
    private PictureSource PictureOf(ListedCreation listed) => World.Get<ThingPortraits>().Of($"handmade-ready-{string.Concat(listed.Name.Where(char.IsLetterOrDigit))}", async () =>
        Read(await CreationLibrary.Fetch("handmade", listed.Id.ToString(CultureInfo.InvariantCulture)).ConfigureAwait(false))?.item);

    /// <summary>
    /// Turns facets such as "part=shapes/ball" into a list of translated names. Splitting into at
    /// most two pieces leaves any further "=" in the value. Duplicates are removed after
    /// translating, so two values with the same word appear once, and sorting follows the player's
    /// language.
    /// </summary>
    private static string InWords(ListedCreation listed, string facet, Func<string, string> nameOf) => string.Join(", ", listed.Facets
        .Select(static f => f.Split('=', 2)).Where(f => f[0] == facet).Select(f => TranslationManager.Instance.Translate(nameOf(f[1]))).Distinct().Order(StringComparer.CurrentCulture));

    private static HandmadeThing? Read(byte[]? file) => file is null ? null : HandmadeThing.Read(Encoding.UTF8.GetString(file));
}
