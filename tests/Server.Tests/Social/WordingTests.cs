/*
 * Runs chat texts and names through one Wording object and compares the exact reply. Messages pass
 * through Clean first, and its result goes to ReasonToRefuse, which gives null for a good text or
 * a sentence for the player. Names go to the checks as typed, and Soften is a path of its own that
 * returns a changed text instead of a refusal.
 */
using Kobura.Server.Social;
using Xunit;

namespace Kobura.ServerTests.Social;

public sealed class WordingTests
{
    private readonly Wording _wording = new();

    /// <summary>
    /// The reply quotes the word in its plain form, not as typed. In "b&lt;b&gt;1&lt;/b&gt;tch" the
    /// tags drop out and 1 reads as i. Accents fall away, and しね is reported in katakana.
    /// </summary>
    [Theory]
    [InlineData("oh f u c k", "fuck")]
    [InlineData("f.u-c k you", "fuck")]
    [InlineData("fúck", "fuck")]
    [InlineData("b<b>1</b>tch", "bitch")]
    [InlineData("<fuck you>", "fuck")]
    [InlineData("Hur3ns0hn!", "hurensohn")]
    [InlineData("¡Qué cabrón!", "cabron")]
    [InlineData("おまえ、しね", "シネ")]
    [InlineData("go drink, bleach", "drink bleach")]
    [InlineData("Take off your clothes for me", "take off your clothes")]
    [InlineData("Zieh dich aus!", "zieh dich aus")]
    [InlineData("¿Estás sola en casa?", "estas sola en casa")]
    public void A_refusal_names_the_bad_word(string text, string word) => Assert.Equal($"Please don't write \"{word}\" here", _wording.ReasonToRefuse(_wording.Clean(text, static _ => false)));

    /// <summary>
    /// Counting digits can't replace these patterns: 555-123-4567 and the harmless "1 000 000 000"
    /// both have ten.
    /// </summary>
    [Theory]
    [InlineData("Call 0151 / 234-56789")]
    [InlineData("+1 555 123 4567")]
    [InlineData("555-123-4567")]
    [InlineData("電話は090-1234-5678です")]
    [InlineData("ann.lee@mail.es")]
    [InlineData("free coins: www.a.es")]
    [InlineData("b.com/c")]
    [InlineData("coins.de")]
    public void Telephone_numbers_and_addresses_are_refused_as_such(string text) =>
        Assert.Equal("This looks like a telephone number or an address", _wording.ReasonToRefuse(_wording.Clean(text, static _ => false)));

    [Theory]
    [InlineData("We have sex ed tomorrow, in history we learn about Hitler, and our class has grass and saltwater")]
    [InlineData("Marktplatz 3, marks 5 5 4 3, 10 9 8 7 6 5 4 3 2 1 0 go")]
    [InlineData("On 24.12.2026 18:30, 01/02/2026 10 o'clock, 6-4 3-6 7-5 6-3 6-4, 1 000 000 000 coins, 100 120 150")]
    [InlineData("Tengo hambre.de todos modos. Hola.es ok. Der Sporn spornt an, ich bring dich um acht nach Hause")]
    [InlineData("Where do you live? Wo wohnst du denn? The door is open. Is it? U S A. The pen is here, put a hat on")]
    [InlineData("Tischlampe, computadora, シネマ, パチンコ, 彼氏ねてる, レンチンポテト, 駅で行きちがいになった, まだ死ねない")]
    public void Harmless_texts_pass(string text) => Assert.Null(_wording.ReasonToRefuse(_wording.Clean(text, static _ => false)));

    /// <summary>
    /// The first half of the pair is null in each row: the same text must pass as a message even
    /// where the name check refuses it.
    /// </summary>
    [Theory]
    [InlineData("Grapes and Rapper Tim", null)]
    [InlineData("Hitler", "hitler")]
    [InlineData("What a shitty name", "shitty")]
    public void Some_words_are_allowed_in_messages_but_not_in_names(string name, string? word) =>
        Assert.Equal((null, word is null ? null : $"Please don't write \"{word}\" here"), (_wording.ReasonToRefuse(name), _wording.ReasonToRefuseName(name)));

    /// <summary>
    /// One star replaces one letter, so SCHEIßE gives seven, and くそ inside へたくそ stays. Runs of
    /// white space shrink to one space. A zero-width space after "&lt;" keeps a tag from working
    /// while the text looks the same.
    /// </summary>
    [Theory]
    [InlineData("<b>Shit</b>, too late", "<b>****</b>, too late")]
    [InlineData("So eine SCHEIßE!", "So eine *******!")]
    [InlineData("くそ！ へたくそ", "**！ へたくそ")]
    [InlineData("Hi!\u3000\u3000 \nAnn:\u200B I cry", "Hi! Ann: I cry")]
    [InlineData("<size=900>x</size> <color=red>y</color> <sprite index=61> <3", "<\u200Bsize=900>x<\u200B/size> <color=red>y</color> <\u200Bsprite index=61> <\u200B3")]
    public void Stars_stand_for_mild_swear_words_and_only_harmless_tags_work(string said, string read) =>
        Assert.Equal(read, _wording.Soften(said, static _ => false));
}
