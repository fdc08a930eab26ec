/*
 * Shows the handmade things that the player wears, with their weight and who else sees them, and
 * lets the player take them off. List is the way in: it draws at once with the texts known so far,
 * then Ask fetches the audience of each thing and draws again. Each drawing reads the worn things,
 * the hair setting and the height from the save, so a change is made there first and then listed
 * anew. Between drawings the page itself keeps just the audience texts.
 */
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

internal sealed class WornThingsPage : Column
{
    private const float LeastColliderMetres = 1f, MostColliderMetres = 2f, UsualColliderMetres = 1.6f;

    private readonly Screen _owner;
    private readonly CreationLibrary _online;

    /// <summary>
    /// Sentences from SeenBy by asset id. They outlast a listing, so Show can print the last known
    /// one while Ask still waits.
    /// </summary>
    private readonly Dictionary<string, string> _audienceTexts = [];
    private readonly ScrollList _list = new() { Name = "worn", RowHeight = 84f, Gap = 6f };
    private readonly Widget _shelf = new() { Grow = 1f };
    private readonly Label _total = new("") { Name = "worn-total", Bold = true, Grow = 1f };
    private readonly Button _all = new("Take all off", null, Roles.Button, "close") { Name = "take-all-off" };
    private readonly Toggle _hair = new("Wear several handmade hair styles") { Name = "several-hair" };
    private readonly Slider _height = new(LeastColliderMetres, MostColliderMetres, UsualColliderMetres) { Name = "collider-height", Step = 0.05f, Grow = 1f };

    public WornThingsPage(Screen owner)
    {
        (_owner, _online, Gap) = (owner, new CreationLibrary(owner, "handmade"), 12f);
        _all.Clicked = () => Change(() => ThingWearing.TakeAllOff(owner.World));
        _hair.Changed = on =>
        {
            SaveGame.Instance.newJSON.jsonConfig.handmade.wearsSeveralHairThings = on;
            SaveGame.Instance.autoSaveReturn();
        };
        _height.Settled = Keep;
        Children.Add((Widget[])
        [
            new Row { Gap = 10f, Children = { _total, _all } }, _shelf, _hair,
            new Row
            {
                Gap = 10f,
                Children =
                {
                    new Label("Height for doors") { Wrap = false },
                    _height,
                    new Button("", KeepUsual, Roles.Quiet, "undo") { Name = "reset-height", Tip = "The usual height", Padding = 8f },
                },
            },
        ]);
    }

    public void List()
    {
        Show();
        // Several worn entries can share an asset id, and Distinct makes one request serve them
        // all.
        _owner.StartRoutine(Ask([.. SaveGame.Instance.getKoburasEquipment().ASSET_EQUIPS_2_0.Select(static a => a.asset_id).Distinct()]));
    }

    /// <summary>
    /// Asks for one id after another, letting frames pass meanwhile, and redraws once after the
    /// last answer.
    /// </summary>
    private IEnumerable<Wait> Ask(string[] worn)
    {
        foreach (string id in worn)
        {
            var told = SeenBy(id);
            yield return Wait.For(told);
            // Reading Result of a failed task would throw, so a failure becomes an empty text,
            // which also replaces an earlier answer.
            _audienceTexts[id] = told.IsCompletedSuccessfully ? told.Result : "";
        }

        Show();
    }

    /// <summary>
    /// Own things are answered without a request, and an id that isn't a number counts as public.
    /// For a number the player's own shelf is searched first, then, for an administrator only, the
    /// handed-in shelf. What neither has counts as public.
    /// </summary>
    private async Task<string> SeenBy(string id)
    {
        if (HandmadeThings.IsOwn(id))
        {
            return "Only you see it: it isn't online";
        }

        // A worn thing that another player made is public, unless an administrator is trying it on.
        var state = !SharedFiles.IsNumber(id) ? CreationState.Public : await StateOf(CreationShelf.Own).ConfigureAwait(false)
            ?? (AllStaticMemberVariable.IS_ADMIN ? await StateOf(CreationShelf.HandedIn).ConfigureAwait(false) : null) ?? CreationState.Public;
        return state switch
        {
            CreationState.Public => "Everybody sees it",
            CreationState.HandedIn => "Only you see it until an administrator agrees",
            CreationState.Refused => "Only you see it: it wasn't accepted",
            _ => "Only you see it: you haven't handed it in",
        };

        // Null means that no list came or that no row matched, and it sends the caller on to the
        // next choice.
        async Task<CreationState?> StateOf(CreationShelf shelf) =>
            (await _online.List(new CreationFilter(shelf, "#" + id, CreationOrder.Newest), 0).ConfigureAwait(false))?.Rows.FirstOrDefault()?.State;
    }

    private void Show()
    {
        var things = _owner.World.Get<HandmadeThings>();
        var worn = SaveGame.Instance.getKoburasEquipment().ASSET_EQUIPS_2_0;
        _total.Text = $"Weighs {things.WeightOf(worn)}. You can wear up to {AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT()}";
        _all.Visible = worn.Count > 0;
        // Set silently, so that showing a saved value isn't taken for a change by the player and
        // saved again.
        _hair.SetSilently(SaveGame.Instance.newJSON.jsonConfig.handmade.wearsSeveralHairThings);
        _height.SetSilently(SaveGame.Instance.getKoburasEquipment().colliderHeight);
        _shelf.Children.Clear();
        // The shelf was just emptied and gets either the blank state or the one list widget, which
        // is used again for every drawing.
        _shelf.Children.Add(worn.Count == 0 ? new BlankState("star", "You wear nothing handmade", "Look at what others have built, or build something yourself.") : _list);
        // AsEnumerable makes this LINQ's Reverse, which leaves the saved order alone: a, b, c in
        // the save is shown as c, b, a.
        _list.Show([.. worn.AsEnumerable().Reverse()], thing => new Panel
        {
            Role = Roles.Tile,
            Padding = new Edges(12f, 6f),
            Children =
            {
                new Row
                {
                    Gap = 10f,
                    Across = Align.Center,
                    Children =
                    {
                        new Column
                        {
                            Grow = 1f,
                            Children =
                            {
                                new Label(things.NameOf(thing)) { Verbatim = true, Bold = true, Wrap = false },
                                new Label(About(thing, things), Roles.Caption) { Name = "about", Verbatim = true, Wrap = false },
                                new Label(_audienceTexts.GetValueOrDefault(thing.asset_id, ""), Roles.Caption) { Name = "seen-by", Wrap = false },
                            },
                        },
                        new Button("", () => Change(() => TakeOff(thing)), Roles.Quiet, "close")
                        {
                            Name = "take-off", Tip = "Take it off", Padding = 8f,
                        },
                    },
                },
            },
        });
    }

    /// <summary>
    /// Empty parts are dropped before joining, so they leave no gap. A hat numbered 123 without a
    /// way and with weight 2 gives "Hat  #123  Weighs 2" before translation.
    /// </summary>
    private static string About(Asset20 thing, HandmadeThings things) => string.Join("  ", ((string[])
    [
        TranslationManager.Instance.Translate(thing.category), SharedFiles.IsNumber(thing.asset_id) ? "#" + thing.asset_id : "",
        things.WayOf(thing), TranslationManager.Instance.Translate($"Weighs {things.WeightOf(thing)}"),
    ]).Where(static part => part.Length > 0));

    private void TakeOff(Asset20 thing)
    {
        var things = _owner.World.Get<HandmadeThings>();
        ThingWearing.TakeOff(_owner.World, thing);
        // Trim removes the space that is left over when the thing has no way.
        _owner.Interface.Notice($"Deleted: \"{$"{things.NameOf(thing)} {things.WayOf(thing)}".Trim()}\"");
    }

    /// <summary>
    /// Taking off one thing or all of them goes through here, because the total, the rows and the
    /// button depend on what is worn and must be drawn again afterwards.
    /// </summary>
    private void Change(Action act)
    {
        act();
        List();
    }

    private void KeepUsual()
    {
        Keep(UsualColliderMetres);
        _owner.Interface.Notice("Collider height Default");
    }

    /// <summary>
    /// Serves both the slider and the reset button. After a reset the last step moves the slider to
    /// 1.6; after a drag it only repeats the value.
    /// </summary>
    private void Keep(float height)
    {
        SaveGame.Instance.getKoburasEquipment().colliderHeight = height;
        SaveGame.Instance.autoSaveReturn();
        _height.SetSilently(height);
    }
}
