/*
 * Builds the widgets of the bag screen and fills them with what is known about one thing or about
 * everything worn. Choose sets the chosen thing and the text of its main button, then calls
 * Describe, which also runs alone while the pointer hovers. Describe decides which buttons are
 * visible and gets its rows from Values, which compares a thing with its worn counterpart.
 */
using Kobura.Engine;
using Kobura.Protocol.Bag;
using Kobura.Stage;

namespace Kobura.Game.Economy.Bag;

public sealed partial class BagMenu
{
    private readonly BagBoard _board = new() { Name = "board" };
    private readonly Button _surprise = new("", null, Roles.Primary, "gift") { Name = "surprise" };
    private readonly Label _name = new("", Roles.Heading) { Name = "item", Grow = 1f, Wrap = false };
    private readonly Grid _values = new() { Name = "values", Columns = 3, CellHeight = 17f, Gap = 1f };
    private readonly Button _use = new("") { Name = "use" };
    private readonly Button _throw = new("", null, Roles.Quiet, "trash") { Name = "throw", Tip = "Throw it away" };
    private readonly Button _grow = new("", null, Roles.Button, Price.Icon) { Name = "buy-rows", Tip = "Two more rows for your bag" };
    private readonly Button _present = new("", null, Roles.Quiet, "friend") { Name = "present", Tip = "Give it to a friend" };
    private readonly Label _note = new("Saving . . .", Roles.Caption) { Name = "saving", Wrap = false, Visible = false };
    /// <summary>
    /// Hidden until a bag has arrived; until then _state, in the same parent, shows the spinner or
    /// the failure.
    /// </summary>
    private readonly Column _content = new() { Gap = 6f, Visible = false };
    private readonly Widget _state = new();

    protected override Widget Content()
    {
        _content.Children.Add(new Widget
        {
            Children = { _board, new Column { Anchor = Anchor.BottomLeft, Width = BagBoard.ButtonsWidth, Gap = 3f, Children = { _surprise, _grow } } },
        });
        _content.Children.Add(new Row { Gap = 10f, MinHeight = 36f, Across = Align.Center, Children = { _name, _note, _present, _use, _throw } });
        _content.Children.Add(_values);
        return new Widget { Children = { _content, _state } };
    }

    private void Choose(BagItem? item)
    {
        _chosen = item;
        _board.Mark(item);
        // The text must match what Use will do, so both go by IsEquipped and EquipPlace.
        _use.Text = item is null ? "" : item.IsEquipped ? "Put it away" : EquipPlace(item.Kind) switch
        {
            null => "Put it away",
            BagPlace.Hand or BagPlace.OtherHand => "Take it in hand",
            BagPlace.Book or BagPlace.Gem or BagPlace.Artefact => "Take it along",
            _ => "Wear it",
        };
        // The text of a hovered empty place is kept only when nothing is chosen, because it would
        // replace the thing's name and values.
        Describe(item, item is null ? _hoveredPlace : "");
    }

    /// <param name="item">Thing to describe; null for all worn things.</param>
    /// <param name="place">Text for an empty place, which replaces the name and the values.</param>
    private void Describe(BagItem? item, string place = "")
    {
        // The buttons act on _chosen, so they disappear while another thing is hovered and
        // described.
        bool isChosen = item is not null && item == _chosen;

        // A thing outside the bag can at least be put away. One in the bag needs a place to wear
        // it, or the button would do nothing useful.
        _use.Visible = isChosen && (item!.Place != BagPlace.Bag || EquipPlace(item.Kind) is not null);
        _throw.Visible = isChosen && !IsKey(item!);
        // Follows the throw button, so keys can't be given away either.
        _present.Visible = _throw.Visible && EditionHas.SmallFigures;
        _name.Text = place.Length > 0 ? place : item?.Kind.Name ?? (World.Input.UsesGamepad ? "The D-pad chooses a thing" : "Drag things where they belong");
        _values.Children.Clear();
        // An empty place gets no rows. Without a thing, the rows sum up everything worn and add
        // the account's own values.
        _values.Children.Add([.. place.Length > 0 ? []
            : item is null ? Values(GearTotals.Of(_items.Where(static i => i.IsEquipped).Select(i => (i.Kind, _rolls[i.Id]))), null, AllStaticMemberVariable.basicUser)
            : Values(item)]);
    }

    private List<Row> Values(BagItem item)
    {
        // A weapon is compared with the first worn weapon of whatever category, other things with
        // the first worn one of their category. A worn thing isn't compared at all.
        var worn = item.IsEquipped ? null : _items.FirstOrDefault(i => i.IsEquipped && (i.Kind.IsWeapon ? item.Kind.IsWeapon : i.Kind.Category == item.Kind.Category));
        return Values(GearTotals.Of([(item.Kind, _rolls[item.Id])]), worn is null ? null : GearTotals.Of([(worn.Kind, _rolls[worn.Id])]));
    }

    private static List<Row> Values(GearTotals now, GearTotals? before, BasicUser? account = null)
    {
        var rows = new List<Row>();
        Add("sword", "Damage", Mean(now), before is { } worn ? Mean(worn) : null, now.Most > 0 ? $"{now.Least}-{now.Most}" : "", account?.vw_base_damage_real());
        Add("shield", "Armour", now.Armor, before?.Armor, $"{now.Armor}", account?.vw_armorReal());
        Add("bolt", "A lucky hit adds", now.Critical, before?.Critical, $"{now.Critical}", account?.vw_critical_damage_real());
        Add("dice", "Lucky hits", now.Chance, before?.Chance, $"{now.Chance}%", account?.vw_critical_chance_real());
        string elements = string.Join(' ', new (int Of, string Color)[] { (now.Fire, "#D9534F"), (now.Electro, "#7FA800"), (now.Light, "#C79A00"), (now.Ice, "#1496B4") }
            .Where(static e => e.Of > 0).Select(static e => $"<color={e.Color}>{e.Of}</color>"));
        // A space occurs only between two or more elements, and then the total goes in front: fire
        // 3 and ice 2 are listed as (3 2) after it. A single element stands alone.
        string damage = elements.Contains(' ', StringComparison.Ordinal) ? $"{now.Elements} ({elements})" : elements;
        Add("sun", "Elements", now.Elements, before?.Elements, damage, tip: "More damage, by fire, electricity, light and ice");
        Add("trophy", "Experience", now.Experience, before?.Experience, $"{now.Experience}%");
        return rows;

        // Rounds a half up: 3 to 6 gives (3 + 6 + 1) / 2 = 5.
        static int Mean(GearTotals of) => (of.Least + of.Most + 1) / 2;

        void Add(string icon, string name, int value, int? old, string text, long? more = null, string? tip = null)
        {
            // With 12 now and 9 worn this is +3 in green; the other way round it is -3 in red,
            // where the minus comes from the number itself.
            string better = old is null || value == old ? "" : value > old ? $" <color=#2E9B63>+{value - old}</color>" : $" <color=#D0455A>{value - old}</color>";
            // A value of zero still gets a row if the worn thing has some of it, so that the loss
            // is seen: 0 against 4 shows -4. A null in more counts as nothing.
            if (value > 0 || better.Length > 0 || more > 0)
            {
                rows.Add(new Row
                {
                    Tip = tip,
                    Gap = 6f,
                    Across = Align.Center,
                    Children =
                    {
                        new Icon(icon, 15f),
                        new Label(name, Roles.Caption) { Wrap = false, TextSize = 13f },
                        new Label($"{text}{better}{(more > 0 ? $" +{more}" : "")}", Roles.Caption) { Rich = true, Verbatim = true, Bold = true, Wrap = false, TextSize = 13f },
                    },
                });
            }
        }
    }
}
