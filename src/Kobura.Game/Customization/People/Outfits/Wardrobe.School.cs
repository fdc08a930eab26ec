/*
 * Lists the school outfits as text: a name in brackets opens one, "like" starts from another's
 * lines, and a minus takes a line away, as the boy's blazer does with the skirt.
 */
namespace Kobura.Game.Customization.People;

internal sealed partial class Wardrobe
{
    private const string School = """
        [blazer] girl
        legs ink
        shoes brown
        skirt slate pleats=20 line=silver
        top.shirt white placket
        tie red cream striped
        top.jacket navy hem=0.585 loose=0.010 open=0.775 lapels buttons=2 apart=0.05 pockets badge=red
        collar white
        cuffs white

        [BLAZER_WINTER_DEFAULT] like blazer

        [BOY_BLAZER] boy like blazer
        -skirt
        legs slate loose=0.010 seams
        tie blue cream striped
        """;

    private const string Leisure = "";
}
