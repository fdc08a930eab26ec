/*
 * Fills the gallery's "focused" field with text in several scripts and makes its "open-dialog"
 * button ask a question whose confirmation shows a success notice.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

[Screen("gallery-interface")]
public sealed partial class InterfaceGallery : Screen
{
    protected override void OnBuilt()
    {
        Find<TextField>("focused").SetSilently("Kana かな 漢字 Ελλάδα");
        Find<Button>("open-dialog").Clicked = () => Interface.Ask(
            "Leave the class?", "Your seat stays free until the bell rings.", "Leave", () => Interface.Notice("See you tomorrow!", Roles.Success), "Stay");
    }
}
