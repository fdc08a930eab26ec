using Kobura.Game.Foundation;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class TranslationTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("localization_en", "Settings")]
    [InlineData("localization_de", "Einstellungen")]
    [InlineData("../../device", "Settings")]
    public void A_language_answers_and_english_helps_out(string language, string settings)
    {
        var texts = TranslationManager.Instance;
        texts.switchTranslation(language);
        Assert.Equal((settings, "MISSING_KEY"), (texts.getValue("SETTINGS"), texts.getValue("NOPE")));
    }

    [Fact]
    public void No_language_has_keys_that_english_lacks()
    {
        string[] Keys(string language) => [.. BuiltIn.ReadText($"translations/{language}.txt")!.Split('\n')
            .Where(static l => l.Contains(" = ") && l[0] != '#').Select(static l => l.Split(" = ")[0])];
        Assert.All(TranslationManager.Languages, language => Assert.Empty(Keys(language).Except(Keys("localization_en"))));
    }
}
