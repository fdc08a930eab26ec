/*
 * Offers a button for each language and marks the one in use. Each button carries its language in
 * Data, which Mark compares with the language of the TranslationManager.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Start;

public sealed class LanguageRow : Row
{
    public LanguageRow()
    {
        Gap = 6f;
        foreach (string language in TranslationManager.Languages)
        {
            string name = TranslationManager.NameOf(language);
            Children.Add(new Button("", () => Choose(language), Roles.HudButton)
            {
                Name = name, Data = language, IsSecondary = true, Padding = new Edges(12f, 5f), MinHeight = 0f,
                Children = { new Label(name) { Verbatim = true, TextSize = 14f } },
            });
        }

        Mark();
    }

    private void Choose(string language)
    {
        // GlobalSetUp.MakeManagers prefers this choice to the language in the save, so it outlasts
        // the next set-up.
        ForAllEditions.SetLanguage(language);
        TranslationManager.Instance.switchTranslation(language);
        // Has to follow the switch, because it reads the new language from the manager. It also
        // takes the mark off the former button.
        Mark();
    }

    private void Mark()
    {
        foreach (var button in Children.OfType<Button>())
        {
            button.Role = (string?)button.Data == TranslationManager.Instance.Language ? Roles.Primary : Roles.HudButton;
        }
    }
}
