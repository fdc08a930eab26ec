/*
 * Holds the recipes for school uniforms, boys' clothes and teachers as one text, which the
 * Wardrobe constructor parses when Shared is first used. The constructor cuts it at each '[' and
 * Read turns a block into an Outfit, starting from a copy of the parent's pieces if the head has
 * "like". LazyShared passes this text first, so a parent has to stand here, above its children.
 * ColorVariants builds on many of these keys, so an edit also reaches the variants that don't
 * replace the edited line. Renaming a parent alone makes the constructor throw, and Lazy keeps
 * rethrowing that exception.
 */
namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    /// <summary>
    /// A replacing line takes the old line's place but none of its options, so hem, loose or at are
    /// repeated even where just a colour changes. A new first word goes to the end. BOY_BLAZER
    /// starts with the 8 pieces of blazer, loses the skirt and swaps legs and tie in place: 7
    /// remain, and the jacket still follows the tie. A "-" line must name a piece that is present,
    /// because RemoveAt(-1) throws. The kind is taken from boy, teacher or girl in the head, else
    /// from the parent. A '[' inside a line would start a new block.
    /// </summary>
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

        [summer] girl
        legs ink
        shoes brown
        skirt slate pleats=20 plaid=cream
        top.shirt white placket cuff=white
        top.vest cream hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=navy badge=navy
        collar white
        bow red

        [sailorwinter] girl
        legs black
        shoes brown
        skirt ink pleats=20
        top ink hem=0.63 loose=0.005 cuff=ink trim=white
        sailor ink white
        bow red at=0.835 size=1.15

        [sailorsummer] girl
        legs ink
        shoes brown
        skirt navy pleats=20
        top white hem=0.63 loose=0.005 cuff=navy
        sailor navy white
        bow sky at=0.835 size=1.15

        [BOY_COAT] boy
        legs coal loose=0.010 seams
        shoes brown
        top.shirt white
        top.coat teal hem=0.40 loose=0.016 flare=0.10 closed placket buttons=4 metal=cream size=0.009 from=0.87 apart=0.09 pockets=0.60 cuff
        scarf yellow orange

        [BOY_UNIFORM] boy
        legs black loose=0.010 seams
        shoes cocoa
        top black hem=0.57 loose=0.010 placket buttons=5 metal=gold size=0.008 from=0.92 pockets
        collar black deep=0.955 gap=0.004
        cuffs white

        [BOY_BLAZER] boy like blazer
        -skirt
        legs slate loose=0.010 seams
        tie blue cream striped

        [BOY_CASUAL] boy
        legs denim sky loose=0.010 seams turned
        shoes red white sneaker
        top orange hem=0.59 loose=0.014 ribs pouch=white
        hood orange

        [BOY_CASUAL_COOKING] boy like BOY_CASUAL
        top white blue hem=0.60 stripes step=0.03 cuff=white
        -hood
        apron forest cream hem=0.40

        [BOY_GYM] boy
        legs navy stripe=white loose=0.012
        shoes white red sneaker
        top navy hem=0.58 loose=0.012 zip=white yoke white ribs sidestripe=white
        collar navy deep=0.95 gap=0.006

        [BOY_PAJAMAS] boy
        legs navy loose=0.015
        shoes silver plain sole=silver
        top navy hem=0.56 loose=0.014 placket buttons=4 metal=white from=0.90 pockets cuff=white
        print.stars yellow motif=star size=0.012 step=0.062
        collar white

        [BOY_SHIRT] boy
        legs slate loose=0.010 seams
        shoes brown
        top white hem=0.61 placket buttons=5 metal=silver size=0.005 from=0.89 breast cuff=white
        belt brown at=0.612 wide=0.018 buckle
        tie forest gold striped
        collar white

        [TEACHER1] teacher
        legs coal loose=0.010 seams
        shoes cocoa
        top.shirt white placket
        tie plum
        top.jacket coal hem=0.57 loose=0.012 open=0.765 lapels buttons=2 apart=0.05 metal=black pockets breast
        collar white
        cuffs white

        [TEACHER2] teacher
        legs plum
        shoes cocoa strap
        skirt wine hem=0.24 flare=0.75
        top.shirt cream placket
        top.cardigan rose hem=0.59 loose=0.009 open=0.80 gap=0.030 ribs buttons=4 aside=0.040 metal=cream from=0.78
        collar cream
        bow wine size=0.8 at=0.93

        [TEACHER3] teacher
        legs red stripe=white loose=0.013
        shoes white blue sneaker
        top red hem=0.58 loose=0.013 zip=white ribs sidestripe=white
        collar red deep=0.95 gap=0.006
        tie black low=0.80

        [TEACHER4] teacher
        legs slate loose=0.010 seams
        shoes brown
        top.shirt sky placket
        tie navy
        top.coat white hem=0.36 loose=0.014 flare=0.10 open=0.74 lapels pockets=0.58 breast
        collar sky

        [TEACHER5] teacher
        legs olive loose=0.010 seams
        shoes brown
        top.shirt white cuff=white placket
        top.vest forest hem=0.59 loose=0.006 open=0.80 sleeveless buttons=3 from=0.77 metal=gold pockets
        collar white
        bow gold size=0.7 at=0.945

        [BLAZER_SUMMER_DEFAULT] like summer

        [BLAZER_SUMMER_LONG_SOCKS] like summer
        socks white high=0.27
        bow navy

        [BLAZER_SUMMER_SHORT_SOCKS] like summer
        socks white high=0.13
        bow gold

        [BLAZER_WINTER_DEFAULT] like blazer

        [BLAZER_WINTER_LONG_SOCKS] like blazer
        socks silver high=0.27
        tie gold navy striped

        [BLAZER_WINTER_SHORT_SOCKS] like blazer
        socks white high=0.13
        -tie
        bow red size=0.9

        [BLAZER_SUMMER_DEFAULT_CUTB] like summer
        skirt wine pleats=16 plaid=cream
        top.vest grey hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=wine
        bow wine

        [BLAZER_WINTER_DEFAULT_CUTB] like blazer
        skirt wine pleats=16 plaid=cream
        top.jacket coal hem=0.585 loose=0.010 open=0.775 lapels buttons=2 apart=0.05 pockets badge=wine
        tie wine cream striped

        [BLAZER_SUMMER_DEFAULT_CUTC] like summer
        skirt forest pleats=16 plaid=gold
        top.vest white hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=forest
        bow forest

        [BLAZER_SUMMER_DEFAULT_CUTC_STYLE_2] like BLAZER_SUMMER_DEFAULT_CUTC
        top.vest forest hem=0.62 loose=0.004 open=0.80 ribs sleeveless buttons=3 from=0.78 metal=gold
        tie gold forest striped
        -bow

        [BLAZER_WINTER_DEFAULT_CUTC_STYLE_2] like blazer
        skirt forest pleats=16 plaid=gold
        top.jacket forest hem=0.585 loose=0.010 open=0.80 lapels buttons=6 double from=0.78 pockets=0.615
        -tie
        bow gold

        [SAILOR_WINTER_DEFAULT] like sailorwinter

        [SAILOR_WINTER_LONG_SOCKS] like sailorwinter
        legs coal
        socks black high=0.27
        bow white at=0.835 size=1.15

        [SAILOR_WINTER_SHORT_SOCKS] like sailorwinter
        socks white high=0.13
        bow gold at=0.835 size=1.15

        [SAILOR_WINTER_DEFAULT_CUTB] like sailorwinter
        skirt wine pleats=20 line=white
        top wine hem=0.63 loose=0.005 cuff=wine trim=white
        sailor wine white
        bow cream at=0.835 size=1.15

        [SAILOR_WINTER_DEFAULT_CUTC_STYLE_2] like sailorwinter
        skirt coal pleats=20 line=teal
        top coal hem=0.63 loose=0.005 cuff=teal
        sailor teal white
        bow teal at=0.835 size=1.15

        [SAILOR_SUMMER_DEFAULT] like sailorsummer

        [SAILOR_SUMMER_LONG_SOCKS] like sailorsummer
        socks white high=0.27
        bow red at=0.835 size=1.15

        [SAILOR_SUMMER_SHORT_SOCKS] like sailorsummer
        socks white high=0.13
        bow yellow at=0.835 size=1.15

        [SAILOR_SUMMER_DEFAULT_CUTB] like sailorsummer
        skirt teal pleats=20 line=white
        top white hem=0.63 loose=0.005 cuff=teal
        sailor teal white
        bow orange at=0.835 size=1.15

        [SAILOR_SUMMER_DEFAULT_CUTB_LONG] like SAILOR_SUMMER_DEFAULT_CUTB
        skirt teal pleats=20 hem=0.22 flare=0.9 line=white

        [SAILOR_SUMMER_DEFAULT_CUTB_VERY_LONG] like SAILOR_SUMMER_DEFAULT_CUTB
        skirt teal pleats=20 hem=0.145 flare=0.75 line=white

        [SAILOR_SUMMER_DEFAULT_CUTC] like sailorsummer
        skirt plum pleats=16
        top white hem=0.63 loose=0.005 cuff=plum
        sailor plum white
        bow pink at=0.835 size=1.15

        [SAILOR_SUMMER_DEFAULT_CUTC_STYLE2X] like SAILOR_SUMMER_DEFAULT_CUTC
        top cream hem=0.63 loose=0.005 cuff=cream buttons=3 from=0.77 metal=plum
        sailor cream plum
        bow plum at=0.835 size=1.15

        [SAILOR_SUMMER_DEFAULT_HONOKA] like sailorsummer
        skirt rose pleats=20 line=white
        top white hem=0.63 loose=0.005 cuff=rose
        sailor rose white
        bow rose at=0.835 size=1.3

        [NEEDED_FOR_AVATAR] like blazer
        skirt slate pleats=20
        top.jacket slate hem=0.585 loose=0.010 open=0.80 buttons=3 from=0.76 metal=silver pockets
        tie navy
        """;
}
