/*
 * Holds recipes for witch costumes and skorts, the last text that LazyShared hands to the Wardrobe
 * constructor. Each "like" here names a block further up in the same text, so these outfits don't
 * depend on the other recipes. Because the text is read last, a key that also occurs in an earlier
 * text would replace that outfit, while children already read would keep the old pieces.
 */
namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    /// <summary>
    /// WITCH_BOW_LEAF shows the inheritance: of the 8 pieces of WITCH_BOW it replaces 6 in place
    /// and keeps the black shoes and the gold stars. The stars stay between top and collar, so
    /// collar, bow and belt still lie over them. Blocks without a kind word, such as SKORT_MINT,
    /// take Girl from their parent.
    /// </summary>
    private const string SmallAvatarOutfits = """
        [WITCH_BOW] girl
        legs plum
        shoes black strap high=0.03
        skirt ink flare=1.05 frill=plum
        top ink hem=0.63 loose=0.005 cuff=plum
        print.stars gold motif=star size=0.010 step=0.062
        collar plum
        bow orange size=1.2
        belt plum at=0.655 wide=0.030 buckle

        [WITCH_BOW_LEAF] like WITCH_BOW
        legs forest
        skirt forest flare=1.05 frill=gold
        top forest hem=0.63 loose=0.005 cuff=gold
        collar cream
        bow yellow size=1.2
        belt brown at=0.655 wide=0.030 buckle

        [WITCH_TIE] girl
        legs coal
        socks plum black high=0.24 stripes
        shoes black strap high=0.03
        skirt plum pleats=16 line=gold
        top.shirt white placket
        tie gold plum striped
        top.vest ink hem=0.62 loose=0.006 open=0.80 sleeveless buttons=3 from=0.77 metal=gold trim=gold
        collar white

        [WITCH_TIE_ROSE] like WITCH_TIE
        socks rose white high=0.24 stripes
        skirt wine pleats=16 line=rose
        tie rose wine striped
        top.vest wine hem=0.62 loose=0.006 open=0.80 sleeveless buttons=3 from=0.77 metal=silver trim=rose

        [SKORT] girl
        legs ink
        socks white high=0.13
        shoes white navy sneaker
        skirt navy hem=0.36 flare=0.50 line=white
        top white hem=0.63 loose=0.005 cuff=navy
        sailor navy white
        bow red at=0.835 size=1.15

        [SKORT_MINT] like SKORT
        shoes white teal sneaker
        skirt teal hem=0.36 flare=0.50 line=white
        top white hem=0.63 loose=0.005 cuff=teal
        sailor teal white
        bow yellow at=0.835 size=1.15

        [SKORT_JACKET] girl
        legs black
        socks silver high=0.13
        shoes white red sneaker
        skirt coal hem=0.36 flare=0.50 line=red
        top.shirt white placket
        top.jacket coal hem=0.60 loose=0.010 open=0.80 gap=0.012 ribs zip=silver
        collar white
        bow red size=0.9

        [SKORT_JACKET_SKY] like SKORT_JACKET
        shoes white blue sneaker
        skirt blue hem=0.36 flare=0.50 line=white
        top.jacket sky hem=0.60 loose=0.010 open=0.80 gap=0.012 ribs zip=white
        bow blue size=0.9
        """;
}
