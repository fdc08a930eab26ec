using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

public sealed partial class PetsMenu
{
    private readonly Label _note = new() { Name = "note", Rich = true, Bold = true };
    private readonly Column _list = new() { Gap = 10f };
    private readonly Widget _state = new();

    protected override Widget Content()
    {
        foreach (var tab in _tabs.Children)
        {
            tab.Grow = 1f;
        }

        _claim.Children.Add([_delivery, new Row { Gap = 8f, Children = { _take, _early } }]);
        return new Widget { Children = { new Column { Gap = 12f, Children = { _tabs, _claim, _note, new ScrollView { Grow = 1f, Children = { _list } } } }, _state } };
    }

    /// <summary>One of the four places: who is there, and what to have there instead.</summary>
    private Panel SlotCard(int slot)
    {
        var now = Config.pets.Find(p => p.slot == slot);
        var kept = now is null ? null : PetKind.Of(now.pet.Split('†')[0]);
        var kind = new DropDown(["Choose Pet", .. Kinds.Select(static p => p.Title)], kept is null ? 0 : 1 + Array.FindIndex(Kinds, p => p.Kind == kept.Kind))
        {
            Name = $"pet-{slot}",
        };
        var coat = new DropDown(["First coat", "Second coat", "Third coat"], kept?.Coat ?? 0) { Name = $"coat-{slot}", Grow = 1f };
        var size = new DropDown(
            ["Choose Pet Size", .. Sizes.Select(static s => s.ToString(CultureInfo.InvariantCulture))], now is null ? 0 : 1 + Array.IndexOf(Sizes, now.petSize))
        {
            Name = $"size-{slot}", Grow = 1f,
        };
        var picture = new Widget { Width = 84f, Height = 64f };
        kind.Changed = _ =>
        {
            if (size.Index == 0)
            {
                size.SetSilently(UsualSize);
            }

            ShowChoice();
        };
        (coat.Changed, size.Changed) = (_ => ShowChoice(), _ => ShowChoice());
        ShowPicture();
        var name = new TextField("Its name") { Name = $"name-{slot}", MostLetters = Protocol.Pets.PetRules.LongestName, Text = now?.petName ?? "", Grow = 1f };
        return new Panel
        {
            Role = Roles.Card,
            Padding = new Edges(14f, 10f),
            Children =
            {
                new Column
                {
                    Gap = 8f,
                    Children =
                    {
                        new Row
                        {
                            Gap = 10f,
                            Children =
                            {
                                picture,
                                new Column
                                {
                                    Gap = 6f,
                                    Grow = 1f,
                                    Children = { new Row { Gap = 10f, Children = { new Label($"Slot {slot}") { Bold = true, Wrap = false }, name } }, kind },
                                },
                            },
                        },
                        new Row { Gap = 8f, Children = { coat, new Label("Size"), size } },
                        new Row
                        {
                            Gap = 8f,
                            Children =
                            {
                                new Button("Take along", () => Apply(slot, kind.Index, coat.Index, size.Index, name.Text), Roles.Primary) { Name = $"apply-{slot}", Grow = 1f },
                                now is null ? null : new Button("Leave at home", () => Reset(slot)) { Name = $"reset-{slot}", Grow = 1f },
                            },
                        },
                    },
                },
            },
        };

        string? Key() => kind.Index == 0 ? null : KeyOf(kind.Index, coat.Index);

        void ShowPicture() => picture.Children.Set([Key() is { } key ? PictureOf(key) : new Icon("paw", 28f) { Anchor = Anchor.Center }]);

        void ShowChoice()
        {
            ShowPicture();
            if (Key() is { } key)
            {
                Try(new Pet(key, "", size.Index == 0 ? Protocol.Pets.PetRules.Natural : Sizes[size.Index - 1]));
            }
        }
    }

    private Panel ShopCard(string key, string name, string text, int price) => GoodCard.Of(
        new Button("", () => Try(new Pet(key, name, Protocol.Pets.PetRules.Natural)), Roles.Tile)
        {
            Name = "try-" + key, Padding = 3f, Tip = "Look at it", Children = { PictureOf(key) },
        }, name, text, !SaveGame.Instance.isPetInMiyanesPossesion(key)
        ? GoodCard.PriceButton(key, Currency.Loyalty, price, button => Buy(key, button))
        : new Button(Following.Contains(key) ? "Leave at home" : "Take along", () => ToggleFollow(key), Following.Contains(key) ? Roles.Button : Roles.Primary)
        {
            Name = "follow-" + key,
        });
}
