/*
 * Puts a new LanguageList on the Language page whenever the page is filled.
 */
namespace Kobura.Stage.Interface;

public sealed class LanguagePage : SettingsPage
{
    [Listed(Order = 5)]
    private static readonly SettingsTab Tab = new("Language", "globe", static () => new LanguagePage());

    protected override void Fill() => Children.Add(new LanguageList());
}
