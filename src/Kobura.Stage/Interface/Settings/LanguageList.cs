/*
 * Offers a button for each language and marks the current one. A choice is stored in the save
 * game, passed to ForAllEditions and then applied to the translation.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Interface;

public sealed class LanguageList : Column
{
    public LanguageList()
    {
        Gap = 6f;
        foreach (string language in TranslationManager.Languages)
        {
            string name = TranslationManager.NameOf(language);
            // Data keeps the language itself, which Mark compares, as the label shows only its
            // name.
            Children.Add(new Button(name, () => Choose(language), Roles.Item) { Name = name, Data = language, TextAlign = Align.Start, MinHeight = 52f });
        }

        Mark();
    }

    private void Mark()
    {
        foreach (var button in Children.OfType<Button>())
        {
            button.Selected = (string?)button.Data == TranslationManager.Instance.Language;
        }
    }

    private void Choose(string language)
    {
        SaveGame.Instance.newJSON.jsonConfig.LOCALIZATION = language;
        SaveGame.Instance.autoSaveReturn();
        ForAllEditions.SetLanguage(language);
        TranslationManager.Instance.switchTranslation(language);
        // Mark reads the language from the manager, so the switch has to come first.
        Mark();
    }
}
