using Kobura.Engine;
using Kobura.Protocol.Bag;

namespace Kobura.Game.Economy.Bag;

public sealed partial class BagMenu
{
    private readonly BagBoard _board = new() { Name = "board" };
    private readonly Button _surprise = new("", null, Roles.Primary, "gift") { Name = "surprise", Anchor = Anchor.BottomLeft, Width = BagBoard.SideWidth, Tip = "Something new for your bag" };
    private readonly Label _name = new("", Roles.Heading) { Name = "item", Wrap = false };
    private readonly Label _values = new("", Roles.Caption) { Name = "values", Rich = true, TextSize = 14f };
    private readonly Button _use = new("") { Name = "use" };
    private readonly Button _throw = new("", null, Roles.Quiet, "trash") { Name = "throw", Tip = "Throw it away" };
    private readonly Column _content = new() { Gap = 12f, Visible = false };
    private readonly Widget _state = new();

    protected override Widget Content()
    {
        _content.Children.Add(new Widget { Children = { _board, _surprise } });
        _content.Children.Add(new Row
        {
            Gap = 10f,
            MinHeight = 58f,
            Children = { new Column { Gap = 0f, Grow = 1f, Children = { _name, _values } }, _use, _throw },
        });
        return new Widget { Children = { _content, _state } };
    }

    private void Choose(BagItem? item)
    {
        _chosen = item;
        _board.Mark(item);
        _use.Visible = _throw.Visible = item is not null;
        _name.Text = item?.Kind.Name ?? "Drag things where they belong";
        _values.Text = item is null ? "" : Values(item);
        _use.Text = item is null ? "" : item.IsEquipped || Home(item.Kind) is null ? "Put it away" : item.Kind.IsWeapon ? "Take it in hand" : "Wear it";
    }

    /// <summary>What it is good for, and how much better than what the player has there now.</summary>
    private string Values(BagItem item)
    {
        var (kind, roll) = (item.Kind, _rolls[item.Id]);
        var worn = item.IsEquipped ? null : _items.FirstOrDefault(i => i.IsEquipped && kind.Fits(i.Place));
        var other = worn is null ? null : _rolls[worn.Id];
        var parts = new List<string>();
        if (kind.Most > 0)
        {
            parts.Add($"<icon=sword> {kind.Least + roll.Damage}-{kind.Most + roll.Damage}{Better(kind.Most + roll.Damage, worn?.Kind.Most + other?.Damage)}");
        }

        Add("shield", kind.Armor, worn?.Kind.Armor);
        Add("bolt", kind.Critical + roll.Critical, worn?.Kind.Critical + other?.Critical);
        Add("dice", roll.Chance, other?.Chance, "%");
        Add("sun", roll.Fire + roll.Electro + roll.Light + roll.Ice, other?.Fire + other?.Electro + other?.Light + other?.Ice);
        Add("trophy", kind.Experience, worn?.Kind.Experience, "%");
        return string.Join("   ", parts);

        void Add(string icon, int value, int? old, string unit = "")
        {
            if (value > 0)
            {
                parts.Add($"<icon={icon}> {value}{unit}{Better(value, old)}");
            }
        }
    }

    private static string Better(int value, int? old) => old is null || value == old ? "" : value > old ? $" <color=#2E9B63>+{value - old}</color>" : $" <color=#D0455A>{value - old}</color>";
}
