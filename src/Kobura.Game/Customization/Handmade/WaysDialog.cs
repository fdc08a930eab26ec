/*
 * Lists the ways of one handmade thing as buttons and passes the pressed way to Chosen. The opener
 * sets Thing and NameInLooks before the dialog is built, since Build works out the rows and their
 * check marks from them.
 */
using Kobura.Engine;
using Kobura.Protocol.Looks;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Handmade;

[Screen("ways")]
public sealed class WaysDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public HandmadeThing Thing { get; set; } = new();

    public string NameInLooks { get; set; } = "";

    public Action<HandmadeThing.Way> Chosen { get; set; } = static _ => { };

    protected override Widget Build() => new Frame("How do you want to wear it?", Close, "shirt")
    {
        Width = 440f,
        Body =
        {
            Children =
            {
                new Column
                {
                    Gap = 8f,
                    Children =
                    {
                        Thing.Ways.Select(way => new Button("", () =>
                        {
                            // The dialog closes before the callback runs, so a screen that Chosen
                            // opens comes after this one.
                            Close();
                            // A way that is already worn arrives here too, so the callback has to
                            // tell taking off from putting on.
                            Chosen(way);
                        }, Roles.Button, ThingWearing.IsWorn(NameInLooks, way.Name) ? "check" : "")
                        {
                            Name = "way " + way.Name,
                            Tip = ThingWearing.IsWorn(NameInLooks, way.Name) ? "Take it off" : null,
                            Children = { new Label(way.Name) { Verbatim = true, Wrap = false } },
                        }),
                    },
                },
            },
        },
    };
}
