/*
 * The bag screen loads the player's things, lets them be moved, worn, thrown away, given or
 * bought, and shows the result at once, while a BagKeeper saves it in the background. Load leads
 * to Take, which starts afresh with a new keeper, and Take to Add, which merges what isn't known
 * yet. Changes by the player go through Change, which replaces _items, queues the save and
 * redraws. OnFrame watches the pointer and the keeper, and reloads the bag after a failed save.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Protocol.Bag;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy.Bag;

[Screen("bag")]
public sealed partial class BagMenu : SideMenu
{
    private static readonly MenuDoor Entrance = new("bag", "Bag", "bag");

    [Listed]
    private static readonly PauseRow PauseMenuButton = new(
        static pause => new Button(Entrance.Title, () => Show(pause.World), icon: Entrance.Icon)
        {
            Name = Entrance.Screen, Visible = EditionHas.SmallFigures || EditionHas.Mysteries,
        });

    /// <summary>
    /// A save that ends sooner shows no note, so quick ones don't make it flicker.
    /// </summary>
    private const float SavingNoteDelaySeconds = 0.4f;

    private const float DoubleClickSeconds = 0.5f;

    private BagRules _rules = new(0);
    /// <summary>
    /// The keys also tell which ids were seen since the last Take. Thrown things keep their entry,
    /// so a late reply can't bring them back.
    /// </summary>
    private Dictionary<long, GearRoll> _rolls = [];
    private IReadOnlyList<BagItem> _items = [];
    private BagKeeper? _keeper;
    private BagItem? _chosen;

    private float _savingSeconds;

    /// <summary>
    /// Counts local changes, so that FetchNewThings can tell whether its reply is older than what
    /// is on the screen.
    /// </summary>
    private int _changeCount;

    private BagItem? _hovered;
    private string _hoveredPlace = "";

    private static Currency Price => EditionHas.SmallFigures ? Currency.Gems : Currency.Loyalty;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override float PanelWidth => MostFullHeightWidth;

    protected override bool IsHigh => true;

    /// <param name="from">Menu that the bag replaces; null for none.</param>
    internal static void Show(World world, SideMenu? from = null) => Open(world, Entrance, from);

    protected override void OnBuilt()
    {
        _board.Moved = Move;
        _board.Thrown = AskToThrow;
        _board.Chosen = Choose;
        _use.Clicked = _board.Used = Use;
        _present.Clicked = GiveToFriend;
        // _chosen can't be null here, because Describe shows this button only for the chosen
        // thing.
        _throw.Clicked = () => AskToThrow(_chosen!);
        Load();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // While a thing is carried, nothing counts as hovered and the chosen thing stays
        // described.
        var over = _board.IsCarrying ? null : _board.ItemAt(Interface.Pointer);
        string place = over is null && !_board.IsCarrying ? _board.PlaceTextAt(Interface.Pointer) : "";
        // Describe rebuilds the rows of values, so it runs only when the pointer has come to
        // something else.
        if (over != _hovered || place != _hoveredPlace)
        {
            (_hovered, _hoveredPlace) = (over, place);
            Describe(over ?? (place.Length > 0 ? null : _chosen), place);
        }

        // Real time is added up while saving and falls back to zero as soon as the keeper is idle.
        _savingSeconds = _keeper?.IsBusy == true ? _savingSeconds + World.Time.RealDelta : 0f;
        _note.Visible = _savingSeconds > SavingNoteDelaySeconds;
        // The unsaved state is given up and the server's is loaded. The keeper goes first, so that
        // its trouble isn't asked for again.
        if (_keeper?.TakeTrouble() is { } trouble)
        {
            Interface.Notice(trouble, Roles.Failure);
            (_keeper, _items) = (null, []);
            Load();
        }
    }

    private void Load()
    {
        _content.Visible = false;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        // The account is ensured before the bag is asked for, since the values shown for worn
        // things include the account's own.
        AccountProfile.Ensure(this, _ => WebApi.Ask(this, "loadInventory", null, reply =>
        {
            _state.Children.Clear();
            if (Read(reply.Text) is { } bag)
            {
                Take(bag);
            }
            else
            {
                _state.Children.Add(BlankState.Failed(Load));
            }
        }));
    }

    private void FetchNewThings()
    {
        // Null stands for a save under way and equals no count, so the reply is then only merged.
        // Likewise, if the count is 3 now and one move makes it 4 before the reply, Add runs
        // instead of Take.
        int? changes = _keeper?.IsBusy == true ? null : _changeCount;
        WebApi.Ask(this, "loadInventory", null, reply =>
        {
            if (Read(reply.Text) is not { } bag)
            {
                Interface.Notice(ApiReply.GeneralError, Roles.Failure);
            }
            else if (changes == _changeCount)
            {
                Take(bag);
            }
            else
            {
                // The reply has old places for things that were moved meanwhile, so only new things are taken from it.
                Add(bag);
            }
        });
    }

    /// <summary>
    /// Gives null both for broken JSON and for the JSON word null; the callers treat either as a
    /// failed load.
    /// </summary>
    private static BagState? Read(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<BagState>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// With _rolls emptied, Add regards each thing in the reply as new. The new keeper continues
    /// from the version that came with this bag.
    /// </summary>
    private void Take(BagState bag)
    {
        (_items, _rolls, _keeper) = ([], [], new BagKeeper(bag.Version));
        Add(bag);
    }

    private void Add(BagState bag)
    {
        // The list must be made before the ids are put into _rolls below, or nothing would count
        // as fresh.
        var fresh = bag.Items.Where(e => !_rolls.ContainsKey(e.Id)).ToList();
        // Kinds that this game doesn't know are left out of _items, yet their rolls are stored
        // below.
        _items = [.. _items, .. fresh.Where(static e => GearKind.Find(e.Kind) is not null).Select(static e => new BagItem(e.Id, GearKind.Find(e.Kind)!, e.Place, e.Cell))];
        if (!EditionHas.Mysteries)
        {
            // Keys are last, as they open nothing in this edition.
            _items = [.. _items.OrderBy(IsKey)];
        }

        fresh.ForEach(e => _rolls[e.Id] = e.Roll);

        // The fresh thing with the highest id among those in the New place becomes the choice;
        // without one the earlier choice stays.
        _chosen = _items.Where(i => i.Place == BagPlace.New && fresh.Any(e => e.Id == i.Id)).MaxBy(static i => i.Id) ?? _chosen;
        _rules = new BagRules(bag.Rows);
        if (bag.Items.Any(static e => GearKind.Find(e.Kind) is null))
        {
            Interface.Notice("There is something in your bag that needs a newer game", Roles.Failure);
        }

        ShowOffers(bag);
        _content.Visible = true;
        Show();

        // The next key press should take the first weapon in hand, not open or buy another surprise.
        if (Interface.Focused == _surprise && _chosen is { Place: BagPlace.New, Kind.IsWeapon: true } && _items.All(static i => i.Place != BagPlace.Hand))
        {
            Interface.FocusByKey(_use);
        }
    }

    private void ShowOffers(BagState bag)
    {
        if (EditionHas.SmallFigures && bag.Surprises != Figure.Number("vw_surprise"))
        {
            // The shop shows the number of surprises, too.
            World.Get<Figure>().Refresh(this);
        }

        (_surprise.Text, _surprise.Icon, _surprise.Tip) = bag.Surprises > 0
            ? _items.Any(static i => i.Kind.IsWeapon)
                ? ($"Open a surprise: {bag.Surprises} left", "gift", "Something new for your bag")
                : ("Open a surprise: a sword", "gift", "Your first one is in the next surprise")
            : ($"Great surprise: costs {bag.BoxPrice}", Price.Icon, "A surprise with better gear than usual");
        // The same button opens a surprise while some are left and sells one at BoxPrice when
        // there are none.
        _surprise.Clicked = bag.Surprises > 0 ? OpenSurprise : () => Buy("LOOT_BOX_GEM", bag.BoxPrice, _surprise);
        (_grow.Text, _grow.Visible, _grow.Clicked) = ($"More room: costs {bag.RowsPrice}", bag.RowsPrice > 0, () => Buy("INVENTORY_CAPACITY", bag.RowsPrice, _grow));
    }

    private void TellOtherPlayers()
    {
        // Held in a local, so that the callback keeps asking the keeper of this change even if
        // _keeper is replaced by a reload.
        var keeper = _keeper!;
        Avatar.Own(World)?.Object.Get<Presence>()?.UpdateForAllOnceSaved(() => keeper.IsBusy);
    }

    private void Show()
    {
        _board.Show(_rules, _items, _rolls);
        // Looked up by id, because a move or a reload can put another object in the list for the
        // same thing. If it is gone, the choice becomes null.
        Choose(_items.FirstOrDefault(i => i.Id == _chosen?.Id));
        Presence.Hold(
            Avatar.Own(World)?.Object, _items.FirstOrDefault(static i => i.Place == BagPlace.Hand)?.Kind, _items.FirstOrDefault(static i => i.Place == BagPlace.OtherHand)?.Kind);
    }

    private void Move(BagItem item, BagPlace place, int cell)
    {
        // The rules give either a refusal, after which nothing changes, or the whole new list.
        var move = _rules.Move(_items, item.Id, place, cell);
        if (move.Refusal is { } refusal)
        {
            AudioManagerArchive.Instance.playAudioFail();
            Interface.Notice(refusal, Roles.Failure);
            return;
        }

        AudioManagerArchive.Instance.Play("Bag_03_QZ", 0.5f);
        Change(move.Items);
    }

    private void Use()
    {
        if (_chosen is not { } item)
        {
            return;
        }

        // What is already worn, or fits no place to wear, goes into the bag instead.
        if (item.IsEquipped || EquipPlace(item.Kind) is not { } place)
        {
            PutAway(item);
            return;
        }

        // A two-handed weapon has to push out what the other hand holds, and a thing for the other
        // hand has to push out a two-handed weapon. Other things push nothing out here.
        var other = item.Kind.IsTwoHanded ? _items.FirstOrDefault(static i => i.Place == BagPlace.OtherHand) : place == BagPlace.OtherHand ? BigWeapon : null;
        if (other is not null)
        {
            PutAway(other);
            // If it is still in the list unchanged, Move has refused and told why, so the new
            // thing must not be taken either.
            if (_items.Contains(other))
            {
                return;
            }

            Interface.Notice($"\"{other.Kind.Name}\" is in the bag now: a big weapon needs both hands");
        }

        Move(item, place, 0);
    }

    private BagItem? BigWeapon => _items.FirstOrDefault(static i => i.Place == BagPlace.Hand && i.Kind.IsTwoHanded);

    /// <summary>
    /// The thing itself is left out of the search, so the cells it covers now count as free.
    /// Without room the cell is -1, and _rules.Move decides on that.
    /// </summary>
    private void PutAway(BagItem item) => Move(item, BagPlace.Bag, _rules.FirstFree([.. _items.Where(i => i.Id != item.Id)], item.Kind) ?? -1);

    /// <summary>
    /// Gives the first fitting place that is empty, where the other hand counts as taken beside a
    /// two-handed weapon. If two places fit and the first is taken, the second is given; if both
    /// are taken, the first. Null means that the kind can't be worn.
    /// </summary>
    private BagPlace? EquipPlace(GearKind kind)
    {
        BagPlace[] places = [.. Enum.GetValues<BagPlace>().Where(p => p is not (BagPlace.Bag or BagPlace.New) && kind.Fits(p))];
        return places.Length == 0 ? null : places.FirstOrDefault(p => _items.All(i => i.Place != p) && (p != BagPlace.OtherHand || BigWeapon is null), places[0]);
    }

    private static bool IsKey(BagItem item) => item.Kind.Category == GearCategory.Keys;

    private void AskToThrow(BagItem item)
    {
        if (IsKey(item))
        {
            Interface.Notice("Keys can't be thrown away", Roles.Failure);
            return;
        }

        Interface.Ask("Throw it away?", $"\"{item.Kind.Name}\" is gone for good then.", "Throw it away", () =>
        {
            // The question may be answered after the thing has left the list, so it is looked up
            // again.
            if (_items.Any(i => i.Id == item.Id))
            {
                Change([.. _items.Where(i => i.Id != item.Id)], item.Id);
            }
        }, "Keep it", destroys: true);
    }

    private void Change(IReadOnlyList<BagItem> items, long? thrown = null)
    {
        _items = items;
        _changeCount++;
        // Keep marks the keeper as busy before it returns, so it must precede TellOtherPlayers,
        // whose callback waits for IsBusy to become false.
        _keeper!.Keep(_items, thrown);
        TellOtherPlayers();
        Show();
    }

    private void Buy(string offer, int price, Widget pressed)
    {
        if (Price == Currency.Loyalty)
        {
            Purse.Offer(World, "Buy this?", $"It costs {price} loyalty points.", price, () =>
            {
                // Stays disabled until Bought is called, with either result, so a second press
                // can't order twice.
                pressed.Enabled = false;
                Purse.Buy(this, "unlockItem", [new("optionItem", offer)], Bought);
            });
        }
        else
        {
            SmallShop.Offer(World, "Buy this?", Price, price, () =>
            {
                pressed.Enabled = false;
                SmallShop.Buy(this, offer, Bought);
            });
        }

        void Bought(bool isBought)
        {
            pressed.Enabled = true;
            if (isBought)
            {
                FetchNewThings();
            }
        }
    }

    private void GiveToFriend()
    {
        var thing = _chosen!;
        if (thing.IsEquipped)
        {
            Interface.Notice("Put it away first", Roles.Failure);
        }
        else if (_keeper?.IsBusy == true)
        {
            // A gift has to wait until the server has the latest state of the bag.
            Interface.Notice("Saving . . .");
        }
        else
        {
            PresentPage.Open(World, thing, this);
        }
    }

    private void OpenSurprise()
    {
        this.Send("unlockItem", _surprise, reply =>
        {
            UntoldPrize.MarkAsTold();
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice(reply.Message, Roles.Success);
            FetchNewThings();
            StartRoutine(Pause());
        });

        // The button rests for half a second of real time after the reply, so the second click of
        // a double click doesn't open or buy another surprise.
        IEnumerable<Wait> Pause()
        {
            _surprise.Enabled = false;
            yield return Wait.RealSeconds(DoubleClickSeconds);
            _surprise.Enabled = true;
        }
    }
}
