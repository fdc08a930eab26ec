using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Bag;

namespace Kobura.Game.Economy.Bag;

/// <summary>The bag of the Mimzu editions: what players carry, hold and wear. Things are dragged where they belong.</summary>
[Screen("bag")]
public sealed partial class BagMenu : SideMenu
{
    private BagRules _rules = new(0);
    private Dictionary<long, GearRoll> _rolls = [];
    private IReadOnlyList<BagItem> _items = [];
    private BagKeeper? _keeper;
    private BagItem? _chosen;

    protected override string Title => "Bag";

    protected override string Icon => "bag";

    protected override float PanelWidth => 620f;

    protected override void OnBuilt()
    {
        _board.Moved = Move;
        _board.Thrown = AskToThrow;
        _board.Chosen = Choose;
        _surprise.Clicked = OpenSurprise;
        _use.Clicked = Use;
        _throw.Clicked = () => AskToThrow(_chosen!);
        Load();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        if (_keeper?.TakeTrouble() is { } trouble)
        {
            Interface.Notice(trouble, Roles.Failure);
            Load();
        }
    }

    private void Load()
    {
        _content.Visible = false;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        AccountProfile.Ensure(this, _ => WebApi.Ask(this, "loadInventory", null, reply =>
        {
            _state.Children.Clear();
            if (Read(reply.Text) is { } bag)
            {
                Take(bag);
            }
            else
            {
                _state.Children.Add(BlankState.Failed("The server can't be reached.", Load));
            }
        }));
    }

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

    /// <summary>Things of a kind that this game doesn't know could only be lost, so then nothing is changed here.</summary>
    private void Take(BagState bag)
    {
        var known = bag.Items.Select(static e => (Entry: e, Kind: GearKind.Find(e.Kind))).Where(static e => e.Kind is not null).ToList();
        _items = [.. known.Select(static e => new BagItem(e.Entry.Id, e.Kind!, e.Entry.Place, e.Entry.Cell))];
        _rolls = bag.Items.ToDictionary(static e => e.Id, static e => e.Roll);
        _rules = new BagRules(bag.Rows);
        _keeper = new BagKeeper(bag.Version);
        _board.IsLocked = known.Count < bag.Items.Count;
        if (_board.IsLocked)
        {
            Interface.Notice("There is something in your bag that needs a newer game", Roles.Failure);
        }

        _surprise.Text = $"Open {bag.Surprises}";
        _surprise.Enabled = bag.Surprises > 0;
        _content.Visible = true;
        Show();
    }

    private void Show()
    {
        _board.Show(_rules, _items, _rolls);
        Choose(_items.FirstOrDefault(i => i.Id == _chosen?.Id));
        Presence.Hold(
            MenuAvatar.Of(World)?.Object, _items.FirstOrDefault(static i => i.Place == BagPlace.Hand)?.Kind, _items.FirstOrDefault(static i => i.Place == BagPlace.OtherHand)?.Kind);
    }

    private void Move(BagItem item, BagPlace place, int cell)
    {
        var move = _rules.Move(_items, item.Id, place, cell);
        if (move.Refusal is { } refusal)
        {
            AudioManagerArchive.Instance.playAudioFail();
            Interface.Notice(refusal, Roles.Failure);
            return;
        }

        AudioManagerArchive.Instance.playAudioClick2();
        _items = move.Items;
        _keeper!.Keep(_items);
        Show();
    }

    /// <summary>Into the hand or where it is worn, or back into the bag.</summary>
    private void Use()
    {
        if (_chosen is not { } item || _board.IsLocked)
        {
            return;
        }

        if (item.IsEquipped || Home(item.Kind) is not { } place)
        {
            Move(item, BagPlace.Bag, _rules.FirstFree([.. _items.Where(i => i.Id != item.Id)], item.Kind) ?? -1);
        }
        else
        {
            Move(item, place, 0);
        }
    }

    private BagPlace? Home(GearKind kind)
    {
        BagPlace[] places = [.. Enum.GetValues<BagPlace>().Where(p => p is not (BagPlace.Bag or BagPlace.New) && kind.Fits(p))];
        return places.Length == 0 ? null : places.FirstOrDefault(p => _items.All(i => i.Place != p), places[0]);
    }

    private void AskToThrow(BagItem item) =>
        Interface.Ask("Throw it away?", $"\"{item.Kind.Name}\" is gone for good then.", "Throw it away", () =>
        {
            _items = [.. _items.Where(i => i.Id != item.Id)];
            _keeper!.Keep(_items, item.Id);
            Show();
        }, "Keep it", destroys: true);

    private void OpenSurprise()
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (_keeper?.IsBusy == true)
        {
            return;
        }

        this.Send("unlockItem", _surprise, reply =>
        {
            UntoldPrize.Forget();
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice(reply.Message, Roles.Success);
            Load();
        });
    }
}
