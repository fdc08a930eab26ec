/*
 * Matches 72 kana with their Latin readings by number, so Hiragana and Readings must keep the same
 * order and length.
 */
namespace Kobura.Game.Minigames;

internal static class Syllables
{
    private const string Hiragana = "あえいおうかけきこくがげぎごぐさせしそすざぜじぞずたてちとつだでぢどづなねにのぬはへひほふばべびぼぶぱぺぴぽぷまめみもむやよゆられりろるわゑゐん";

    /// <summary>
    /// Unicode has both scripts in the same order: あ is U+3042, ア is U+30A2.
    /// </summary>
    private const int HiraganaToKatakana = 0x60;

    public static readonly string[] Readings =
    [
        .. ("A E I O U KA KE KI KO KU GA GE GI GO GU SA SE SI SO SU ZA ZE ZI ZO ZU TA TE TI TO TU DA DE DI DO DU NA NE NI NO "
            + "NU HA HE HI HO HU BA BE BI BO BU PA PE PI PO PU MA ME MI MO MU YA YO YU RA RE RI RO RU WA WE WI N").Split(' '),
    ];

    public static string Letter(int number, bool isKatakana) => $"{(char)(Hiragana[number] + (isKatakana ? HiraganaToKatakana : 0))}";
}
