/*
 * Gives TextsMenu two tabs with one text each: "privacy" is read from texts/privacy.txt, "terms"
 * from texts/terms.txt.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

[Screen("privacy")]
[MenuDoor("Privacy and terms", "shield", "What is kept, and how we play together", Order = 130)]
public sealed class MyPrivacy : TextsMenu
{
    protected override string Title => "Privacy and terms";

    protected override string Icon => "shield";

    protected override IReadOnlyList<(string Tab, string Text)> Texts => [("Privacy", "privacy"), ("Terms", "terms")];
}
