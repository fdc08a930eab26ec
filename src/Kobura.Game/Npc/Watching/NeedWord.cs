/*
 * Names the person's worst need and describes its value in the tip, both read again at each Show.
 */
using Kobura.Engine;

namespace Kobura.Game.Npc;

internal sealed class NeedWord : Label, INeedView
{
    private readonly Needs _needs;

    public NeedWord(Needs needs)
        : base("", Roles.Caption)
    {
        (_needs, TextSize, Wrap) = (needs, 12f, false);
        Show();
    }

    public void Show() => (Text, Tip) = (Needs.NameOf(_needs.Worst), Needs.Describe(_needs[_needs.Worst]));
}
