/*
 * Holds recoloured versions of other outfits, each written as "like" a parent plus the lines that
 * differ. The Wardrobe constructor reads this text after School and Leisure, and Read looks the
 * parent up among the outfits parsed so far, so that order has to stay. The blazers, sailor suits,
 * teachers and BOY_CASUAL have their parents in School; GYM_OUTFIT, PAJAMAS and the YUKATA parents
 * aren't there and have to come from Leisure. What a variant doesn't replace follows its parent,
 * so a new shoe colour in summer shows up in the variants built on it.
 */
namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    /// <summary>
    /// BLAZER_SUMMER_LONG_SOCKS_STYLE_2 starts with 8 pieces, 7 from summer and the socks its
    /// parent added, and replaces skirt, vest and bow. Its legs, shoes, shirt, collar and socks of
    /// high=0.27 are inherited. The TIGHTS blocks build on BLAZER_SUMMER_SHORT_SOCKS and so keep
    /// its ink legs and white socks of high=0.13. Where a line stands matters only if it is new:
    /// legs at the end of TEACHER_OUTFIT_2_2 still takes the first place, whereas print.spots has
    /// no match in summer and goes last. When a parent's cut changes, copied options such as
    /// hem=0.62 have to be changed here as well.
    /// </summary>
    private const string ColorVariants = """
        [BLAZER_SUMMER_DEFAULT_BLUE] like summer
        skirt blue pleats=20 plaid=white
        top.vest sky hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=blue
        bow blue

        [BLAZER_SUMMER_DEFAULT_YELLOW] like summer
        skirt gold pleats=20 plaid=white
        top.vest cream hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=gold
        bow gold

        [BLAZER_SUMMER_DEFAULT_CAMOUFLAGE_GREEN] like summer
        skirt olive pleats=20 plaid=forest
        top.vest olive hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=forest
        bow sand
        print.spots forest motif=dot size=0.014 step=0.045

        [BLAZER_SUMMER_DEFAULT_CAMOUFLAGE_RED] like summer
        skirt wine pleats=20 plaid=red
        top.vest wine hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=red
        bow sand
        print.spots red motif=dot size=0.014 step=0.045

        [BLAZER_SUMMER_DEFAULT_KNEIFU] like summer
        skirt plum pleats=20 plaid=lilac
        top.vest lilac hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=plum
        bow plum

        [BLAZER_SUMMER_DEFAULT_SEREGANT] like summer
        skirt olive pleats=20 plaid=gold
        top.vest sand hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=olive
        bow olive

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_2] like BLAZER_SUMMER_LONG_SOCKS
        skirt teal pleats=20 plaid=white
        top.vest mint hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=teal
        bow teal

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_3] like BLAZER_SUMMER_LONG_SOCKS
        skirt rose pleats=20 plaid=white
        top.vest cream hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=rose
        bow rose

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_4] like BLAZER_SUMMER_LONG_SOCKS
        skirt coal pleats=20 plaid=silver
        top.vest grey hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=coal
        bow red

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_5] like BLAZER_SUMMER_LONG_SOCKS
        skirt coal pleats=20 plaid=yellow
        top.vest yellow hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=coal
        bow yellow

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_6] like BLAZER_SUMMER_LONG_SOCKS
        skirt navy pleats=20 plaid=gold
        top.vest navy hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=gold
        bow gold

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_7] like BLAZER_SUMMER_LONG_SOCKS
        skirt forest pleats=20 plaid=cream
        top.vest mint hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=forest
        bow white

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_8] like BLAZER_SUMMER_LONG_SOCKS
        skirt lilac pleats=20 plaid=white
        top.vest white hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=lilac
        bow plum

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_9] like BLAZER_SUMMER_LONG_SOCKS
        skirt red pleats=20 plaid=white
        top.vest white hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=red
        bow red

        [BLAZER_SUMMER_LONG_SOCKS_STYLE_10] like BLAZER_SUMMER_LONG_SOCKS
        skirt ink pleats=20 plaid=sky
        top.vest sky hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=ink
        bow white

        [BLAZER_SUMMER_TIGHTS_STYLE_2] like BLAZER_SUMMER_SHORT_SOCKS
        skirt teal pleats=20 plaid=white
        top.vest teal hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=white
        bow mint

        [BLAZER_SUMMER_TIGHTS_STYLE_3] like BLAZER_SUMMER_SHORT_SOCKS
        skirt rose pleats=20 plaid=white
        top.vest rose hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=white
        bow cream

        [BLAZER_SUMMER_TIGHTS_STYLE_4] like BLAZER_SUMMER_SHORT_SOCKS
        skirt coal pleats=20 plaid=silver
        top.vest red hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=silver
        bow grey

        [BLAZER_SUMMER_TIGHTS_STYLE_5] like BLAZER_SUMMER_SHORT_SOCKS
        skirt coal pleats=20 plaid=yellow
        top.vest yellow hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=coal
        bow yellow

        [BLAZER_SUMMER_TIGHTS_STYLE_6] like BLAZER_SUMMER_SHORT_SOCKS
        skirt navy pleats=20 plaid=gold
        top.vest gold hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=gold
        bow navy

        [BLAZER_SUMMER_TIGHTS_STYLE_7] like BLAZER_SUMMER_SHORT_SOCKS
        skirt forest pleats=20 plaid=cream
        top.vest white hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=cream
        bow mint

        [BLAZER_SUMMER_TIGHTS_STYLE_8] like BLAZER_SUMMER_SHORT_SOCKS
        skirt lilac pleats=20 plaid=white
        top.vest plum hem=0.62 loose=0.004 open=0.80 ribs sleeveless trim=white
        bow white

        [BLAZER_WINTER_DEFAULT_FAWN] like blazer
        skirt cocoa pleats=20 line=cream
        top.jacket cocoa hem=0.585 loose=0.010 open=0.775 lapels buttons=2 apart=0.05 pockets badge=cocoa
        tie cocoa cream striped

        [BLAZER_WINTER_LONG_SOCKS_FIRE_RED] like BLAZER_WINTER_LONG_SOCKS
        skirt coal pleats=20 line=red
        top.jacket red hem=0.585 loose=0.010 open=0.775 lapels buttons=2 apart=0.05 pockets badge=gold
        tie gold red striped

        [BLAZER_WINTER_LONG_SOCKS_MIDNIGHT_BLACK] like BLAZER_WINTER_LONG_SOCKS
        skirt black pleats=20 line=silver
        top.jacket black hem=0.585 loose=0.010 open=0.775 lapels buttons=2 apart=0.05 pockets badge=silver
        tie silver black striped

        [BLAZER_WINTER_LONG_SOCKS_PINK] like BLAZER_WINTER_LONG_SOCKS
        skirt rose pleats=20 line=white
        top.jacket pink hem=0.585 loose=0.010 open=0.775 lapels buttons=2 apart=0.05 pockets badge=rose
        tie rose white striped

        [BLAZER_WINTER_LONG_SOCKS_SKY_BLUE] like BLAZER_WINTER_LONG_SOCKS
        skirt navy pleats=20 line=sky
        top.jacket sky hem=0.585 loose=0.010 open=0.775 lapels buttons=2 apart=0.05 pockets badge=navy
        tie navy white striped

        [BOY_CASUAL_2] like BOY_CASUAL
        shoes teal white sneaker
        top teal hem=0.59 loose=0.014 ribs pouch=white
        hood teal

        [GYM_OUTFIT_BLACK_AND_WHITE] like GYM_OUTFIT
        legs black stripe=white loose=0.011
        top white hem=0.58 loose=0.011 short=black yoke black ribs
        shoes white black sneaker

        [PAJAMAS_PINK] like PAJAMAS
        legs pink loose=0.015
        top pink hem=0.56 loose=0.014 placket buttons=4 metal=white from=0.90 pockets cuff=white

        [SAILOR_SUMMER_DEFAULT_MID_NIGHT_BLACK] like sailorsummer
        skirt black pleats=20 line=silver
        top coal hem=0.63 loose=0.005 cuff=black
        sailor black silver
        bow silver at=0.835 size=1.15

        [SAILOR_SUMMER_DEFAULT_MID_NIGHT_BLACK_WHITE] like sailorsummer
        skirt black pleats=20 line=white
        top white hem=0.63 loose=0.005 cuff=black
        sailor black white
        bow black at=0.835 size=1.15

        [SAILOR_SUMMER_DEFAULT_PRINCESS_SNOW_WHITE] like sailorsummer
        skirt cream pleats=20 line=gold
        top white hem=0.63 loose=0.005 cuff=cream
        sailor cream gold
        bow gold at=0.835 size=1.15

        [SAILOR_SUMMER_LONG_SOCKS_WHITE_BLACK] like SAILOR_SUMMER_LONG_SOCKS
        skirt white pleats=20 line=white
        top white hem=0.63 loose=0.005 cuff=black
        sailor black white
        bow black at=0.835 size=1.15

        [SAILOR_WINTER_DEFAULT_BLUE_RED] like sailorwinter
        skirt navy pleats=20 line=white
        top navy hem=0.63 loose=0.005 cuff=red
        sailor red white
        bow red at=0.835 size=1.15

        [SAILOR_WINTER_LONG_SOCKS_BLACK] like SAILOR_WINTER_LONG_SOCKS
        skirt black pleats=20 line=silver
        top black hem=0.63 loose=0.005 cuff=coal
        sailor coal silver
        bow red at=0.835 size=1.15

        [SAILOR_WINTER_LONG_SOCKS_WHITE] like SAILOR_WINTER_LONG_SOCKS
        skirt silver pleats=20 line=white
        top white hem=0.63 loose=0.005 cuff=slate
        sailor slate white
        bow slate at=0.835 size=1.15

        [TEACHER_OUTFIT_1_2] like TEACHER1
        legs navy loose=0.010 seams
        top.jacket navy hem=0.57 loose=0.012 open=0.765 lapels buttons=2 apart=0.05 metal=black pockets breast
        tie gold

        [TEACHER_OUTFIT_1_3] like TEACHER1
        legs cocoa loose=0.010 seams
        top.jacket cocoa hem=0.57 loose=0.012 open=0.765 lapels buttons=2 apart=0.05 metal=black pockets breast
        tie cocoa

        [TEACHER_OUTFIT_2_2] like TEACHER2
        skirt slate hem=0.24 flare=0.75
        top.cardigan sky hem=0.59 loose=0.009 open=0.80 gap=0.030 ribs buttons=4 aside=0.040 metal=cream from=0.78
        bow slate size=0.8 at=0.93
        legs slate

        [TEACHER_OUTFIT_2_3] like TEACHER2
        skirt forest hem=0.24 flare=0.75
        top.cardigan mint hem=0.59 loose=0.009 open=0.80 gap=0.030 ribs buttons=4 aside=0.040 metal=cream from=0.78
        bow forest size=0.8 at=0.93
        legs forest

        [TEACHER_OUTFIT_3_2] like TEACHER3
        legs blue stripe=white loose=0.013
        top blue hem=0.58 loose=0.013 zip=white ribs sidestripe=white
        collar blue deep=0.95 gap=0.006

        [TEACHER_OUTFIT_3_3] like TEACHER3
        legs forest stripe=white loose=0.013
        top forest hem=0.58 loose=0.013 zip=white ribs sidestripe=white
        collar forest deep=0.95 gap=0.006

        [TEACHER_OUTFIT_3_4] like TEACHER3
        legs coal stripe=white loose=0.013
        top coal hem=0.58 loose=0.013 zip=white ribs sidestripe=white
        collar coal deep=0.95 gap=0.006

        [TEACHER_OUTFIT_4_2] like TEACHER4
        top.shirt pink placket
        tie wine
        collar pink

        [TEACHER_OUTFIT_4_3] like TEACHER4
        top.shirt mint placket
        tie forest
        collar mint

        [TEACHER_OUTFIT_5_2] like TEACHER5
        legs slate loose=0.010 seams
        top.vest wine hem=0.59 loose=0.006 open=0.80 sleeveless buttons=3 from=0.77 metal=gold pockets

        [YUKATA_TAICHI_WHITE] like YUKATA_TAICHI
        skirt white silver hem=0.16 flare=0.42 wrap stripes step=0.050
        top white silver hem=0.635 loose=0.005 sleeve=0.036 arm=0.285 cross stripes step=0.050
        belt navy wide=0.045 at=0.665 cord sky

        [YUKATA_AOI_WHITE] like YUKATA_AOI
        skirt white hem=0.16 flare=0.42 wrap
        top white hem=0.635 loose=0.004 sleeve=0.046 arm=0.285 cross
        print sky motif=flower size=0.017 step=0.085
        belt blue wide=0.095 at=0.715 cord white
        bow.obi blue white at=0.735 size=1.9 behind

        [YUKATA_HONOKA_WHITE] like YUKATA_HONOKA
        skirt white hem=0.16 flare=0.42 wrap
        top white hem=0.635 loose=0.004 sleeve=0.046 arm=0.285 cross
        print rose motif=flower size=0.017 step=0.085
        belt red wide=0.095 at=0.715 cord gold
        bow.obi red gold at=0.735 size=1.9 behind

        [YUKATA_SATOMI_WHITE] like YUKATA_SATOMI
        skirt white hem=0.16 flare=0.42 wrap
        top white hem=0.635 loose=0.004 sleeve=0.046 arm=0.285 cross
        print lilac motif=star size=0.013 step=0.070
        belt plum wide=0.095 at=0.715 cord gold
        bow.obi plum gold at=0.735 size=1.9 behind
        """;
}
