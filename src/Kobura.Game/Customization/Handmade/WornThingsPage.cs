using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Interface.Lists;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization.Handmade;

/// <summary>What the avatar wears of handmade things, and how much of that it can carry.</summary>
internal sealed class WornThingsPage : Column
{
    // Metres; who is low comes through everywhere, and nobody is lower than children are.
    private const float Lowest = 1f, Highest = 2f, Usual = 1.6f;

    private readonly Screen _owner;
    private readonly ScrollList _list = new() { Name = "worn", RowHeight = 56f, Gap = 6f };
    private readonly Widget _shelf = new() { Grow = 1f };
    private readonly Label _total = new("") { Name = "worn-total", Bold = true, Grow = 1f };
    private readonly Button _all = new("Take all off", null, Roles.Button, "close") { Name = "take-all-off" };
    private readonly Toggle _hair = new("Wear several handmade hair styles") { Name = "several-hair" };
    private readonly Slider _height = new(Lowest, Highest, Usual) { Name = "collider-height", Step = 0.05f, Grow = 1f };

    public WornThingsPage(Screen owner)
    {
        (_owner, Gap) = (owner, 12f);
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
                    new Button("", () => Keep(Usual), Roles.Quiet, "undo") { Name = "reset-height", Tip = "The usual height", Padding = 8f },
                },
            },
        ]);
    }

    public void List()
    {
        var things = _owner.World.Get<HandmadeThings>();
        var worn = SaveGame.Instance.getKoburasEquipment().ASSET_EQUIPS_2_0;
        _total.Text = $"Weighs {things.WeightOf(worn)} of {AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT()}";
        _all.Visible = worn.Count > 0;
        _hair.SetSilently(SaveGame.Instance.newJSON.jsonConfig.handmade.wearsSeveralHairThings);
        _height.SetSilently(SaveGame.Instance.getKoburasEquipment().colliderHeight);
        _shelf.Children.Clear();
        _shelf.Children.Add(worn.Count == 0 ? new BlankState("star", "You wear nothing handmade", "Look at what others have built, or build something yourself.") : _list);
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
                                new Label(thing.assetName) { Verbatim = true, Bold = true, Wrap = false },
                                new Label($"{thing.combination_name}  {things.WeightOf(thing)}", Roles.Caption) { Verbatim = true, Wrap = false },
                            },
                        },
                        new Button("", () => Change(() => ThingWearing.TakeOff(_owner.World, thing)), Roles.Quiet, "close")
                        {
                            Name = "take-off", Tip = "Take it off", Padding = 8f,
                        },
                    },
                },
            },
        });
    }

    private void Change(Action act)
    {
        act();
        List();
    }

    private void Keep(float height)
    {
        SaveGame.Instance.getKoburasEquipment().colliderHeight = height;
        SaveGame.Instance.autoSaveReturn();
        _height.SetSilently(height);
    }
}
