using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Npc;

namespace Kobura.Game.Story;

/// <summary>The identity card of somebody who has shown it to the player.</summary>
[Screen("identity-card")]
public sealed class IdentityCard : Screen
{
    private static readonly Portrait.Framing Face = new(180, 220, 0.95f, 1.2f);

    private readonly Image _picture = new() { Name = "picture", Width = 150f, Height = 184f, Radius = 12f, Fit = Fit.Cover };
    private SchoolPerson _who = SchoolPeople.Girls[0];

    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>Shows the card of somebody of the school; for others there is none.</summary>
    public static void Show(string name)
    {
        if (SchoolPeople.Find(name) is { } who)
        {
            GameState.World.Interface.Open<IdentityCard>(s => s._who = who);
        }
    }

    protected override Widget Build() => new Frame("Identity card", Close, "person")
    {
        Width = 560f,
        Body =
        {
            Children =
            {
                new Panel
                {
                    Role = Roles.Card,
                    Padding = 20f,
                    Children =
                    {
                        new Row
                        {
                            Gap = 20f,
                            Children =
                            {
                                _picture,
                                new Column { Gap = 6f, Grow = 1f, Children = { new Label(_who.Name, Roles.Title) { Verbatim = true }, Line("Class", _who.Class), Line("Born", _who.Born), Line("Character", _who.Character), Line("Hobby", _who.Hobby), new Label(_who.Known) } },
                            },
                        },
                    },
                },
            },
        },
    };

    protected override void OnShown()
    {
        _picture.Visible = false;
        if (World.Find(_who.Name)?.Get<Person>() is { } person)
        {
            person.StartRoutine(Portrait.Take(person, Face, Show));
        }
    }

    private void Show(Picture? picture)
    {
        if (picture is not null)
        {
            (_picture.Texture, _picture.Visible) = (new Texture(picture, "identity-card"), true);
        }
    }

    private static Row Line(string what, string text) => new() { Gap = 10f, Children = { new Label(what, Roles.Caption) { Width = 90f }, new Label(text) { Bold = true, Grow = 1f } } };
}
