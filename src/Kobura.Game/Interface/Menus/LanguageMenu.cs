using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>Chooses the language of all screens; it changes at once.</summary>
[Screen("language")]
public sealed class LanguageMenu : SideMenu
{
    protected override string Title => "Language";

    protected override string Icon => "globe";

    protected override Widget Content()
    {
        var all = new Column { Gap = 6f };
        foreach (string language in TranslationManager.Languages)
        {
            string name = TranslationManager.NameOf(language);
            all.Children.Add(new Button(name, () => Choose(language), Roles.Item) { Name = name, Data = language, TextAlign = Align.Start, MinHeight = 52f });
        }

        Mark(all);
        return new ScrollView { Children = { all } };
    }

    private static void Mark(Widget all)
    {
        foreach (var button in all.Children.OfType<Button>())
        {
            button.Selected = (string?)button.Data == TranslationManager.Instance.Language;
        }
    }

    private void Choose(string language)
    {
        AudioManagerArchive.Instance.playAudioClick();
        SaveGame.Instance.newJSON.jsonConfig.LOCALIZATION = language;
        SaveGame.Instance.autoSaveReturn();
        TranslationManager.Instance.switchTranslation(language);
        Mark(Frame.Body.Find<Column>()!);
    }
}
