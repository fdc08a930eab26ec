using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>What somebody lacks most, in words.</summary>
internal sealed class NeedWord : Label, INeedView
{
    private readonly Needs _needs;

    public NeedWord(Needs needs)
        : base("", Roles.Caption)
    {
        (_needs, TextSize, Wrap, Verbatim) = (needs, 12f, false, true);
        Show();
    }

    public void Show() => Text = $"{Named(Needs.NameOf(_needs.Worst))} {Named(Needs.Tell(_needs[_needs.Worst]))}";

    private static string Named(string text) => TranslationManager.Instance.Say(text);
}
