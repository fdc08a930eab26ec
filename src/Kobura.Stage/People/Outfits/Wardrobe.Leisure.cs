/*
 * Holds recipes for leisure clothes, from everyday wear to yukata, pyjamas and sports clothes, as
 * one text. A block opens with the outfit's key in brackets and the body kind, and may name
 * another outfit after "like". A garment line has the form that Piece parses: first the id, then
 * dyes in order, options with "=" and flags. So "bow.obi yellow orange at=0.735 size=1.9 behind"
 * is a piece named "bow" with yellow loops, an orange knot, its middle at height 0.735 and its
 * front turned to the back.
 */
namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    /// <summary>
    /// Spelling counts: a word that Dyes does not know becomes a flag, and a piece left without
    /// colours is white. Numbers need a point as decimal mark, and an option whose text is no
    /// number gives the usual value. Keys must not contain "~", because dyed keys are split there.
    /// Dyed keys also find their pieces by id, so a piece whose id changes loses the dye stored for
    /// it. Shared beginnings of keys matter too, since KnownOrSimilar replaces an unknown key by
    /// the first one that starts with the same stem.
    /// </summary>
    private const string Leisure = """
        [CASUAL_WEAR] girl
        legs wine
        shoes red white sneaker
        skirt denim flare=0.8
        top cream rose stripes step=0.034 hem=0.63 cuff=cream
        bib denim pocket

        [CASUAL_COOKING] girl like CASUAL_WEAR
        skirt teal flare=0.8
        top white hem=0.63 cuff=white
        -bib
        collar white
        apron pink white hem=0.34

        [CASUAL_WEAR_REINA] girl
        legs black
        shoes black plain high=0.04
        skirt black flare=0.95 frill=white
        top.shirt white placket
        top.jacket wine hem=0.66 loose=0.008 open=0.80 gap=0.012 ribs zip=silver
        collar white
        bow black size=0.9

        [CASUAL_WEAR_REINA_SHORT_JEANS] girl
        legs ink
        socks white wine high=0.15 stripes
        shoes white wine sneaker
        skirt denim hem=0.33 flare=0.42 line=sky
        top wine hem=0.60 loose=0.012 ribs pouch=white
        hood wine

        [CASUAL_WEAR_YUKA] girl
        legs forest
        shoes brown strap
        skirt yellow flare=1.05
        top yellow hem=0.66 loose=0.003 cuff=white
        print.flowers white motif=flower size=0.011 step=0.052
        belt brown at=0.685 wide=0.014 buckle
        collar white deep=0.925

        [CASUAL_WEAR_YUKA_TYPE_2] girl
        legs coal
        shoes cocoa plain high=0.03
        skirt mint pleats=16
        top lilac hem=0.60 loose=0.014 ribs cuff=lilac
        print.star white sign=star size=0.034 at=0.80

        [JUDO_OUTFIT] girl
        legs white loose=0.016
        shoes black plain sole=white
        top.shirt silver
        top white hem=0.53 loose=0.014 sleeve=0.012 flare=0.08 cross
        belt black at=0.675 wide=0.026 knot

        [yukata] girl
        legs white loose=-0.006
        socks white high=0.20
        shoes brown strap sole=red
        skirt navy hem=0.16 flare=0.42 wrap
        top.under white
        top navy hem=0.635 loose=0.004 sleeve=0.046 arm=0.285 cross

        [YUKATA_AOI] girl like yukata
        print sky motif=flower size=0.017 step=0.085
        belt yellow wide=0.095 at=0.715 cord orange
        bow.obi yellow orange at=0.735 size=1.9 behind

        [YUKATA_SATOMI] girl like yukata
        skirt lilac hem=0.16 flare=0.42 wrap
        top lilac hem=0.635 loose=0.004 sleeve=0.046 arm=0.285 cross
        print white motif=star size=0.013 step=0.070
        belt plum wide=0.095 at=0.715 cord gold
        bow.obi plum gold at=0.735 size=1.9 behind

        [YUKATA_HONOKA] girl like yukata
        skirt pink hem=0.16 flare=0.42 wrap
        top pink hem=0.635 loose=0.004 sleeve=0.046 arm=0.285 cross
        print white motif=flower size=0.017 step=0.085
        belt red wide=0.095 at=0.715 cord white
        bow.obi red white at=0.735 size=1.9 behind

        [YUKATA_TAICHI] boy like yukata
        skirt slate ink hem=0.16 flare=0.42 wrap stripes step=0.050
        top slate ink hem=0.635 loose=0.005 sleeve=0.036 arm=0.285 cross stripes step=0.050
        belt sand wide=0.045 at=0.665 cord brown

        [PAJAMAS] girl
        legs sky loose=0.015
        shoes white plain sole=silver
        top sky hem=0.56 loose=0.014 placket buttons=4 metal=white from=0.90 pockets cuff=white
        print.stars yellow motif=star size=0.012 step=0.062
        collar white

        [PAJAMAS_CUTB] girl
        legs pink loose=0.015
        shoes rose plain sole=rose
        top pink hem=0.56 loose=0.016 cuff=white ribs
        print.dots white motif=dot size=0.008 step=0.045
        print.heart rose sign=heart size=0.030 at=0.83
        hood white

        [GYM_OUTFIT] girl
        legs wine stripe=white loose=0.011
        shoes white red sneaker
        top white hem=0.58 loose=0.011 short=wine yoke wine ribs

        [GYM_OUTFIT_CUTB] girl
        legs teal stripe=white loose=0.012
        shoes white teal sneaker
        top teal hem=0.58 loose=0.012 zip=white yoke white ribs sidestripe=white
        collar teal deep=0.95 gap=0.006
        """;
}
