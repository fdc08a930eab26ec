/*
 * Gives TextsMenu its tabs for news and tips; "Chronicle" names four files separated by spaces,
 * which appear on one page in that order, newest year first.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

[Screen("news")]
[MenuDoor("News and tips", "note", "What is new, and what is good to know", Order = 110)]
public sealed class PatchNotesManager : TextsMenu
{
    protected override string Title => "News and tips";

    protected override string Icon => "note";

    protected override IReadOnlyList<(string Tab, string Text)> Texts =>
    [
        ("What's new", "patch-notes"), ("Tips", "tips"), ("Notices", "info-notes"),
        ("Chronicle", "chronicle-2018 chronicle-2017 chronicle-2016 chronicle-2015"),
    ];
}
