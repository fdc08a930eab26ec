namespace Kobura.Stage.Models;

/// <summary>How a surface reflects light. Plans of places know the finishes by name.</summary>
public enum Finish
{
    Matte,

    /// <summary>Like <see cref="Matte"/>, but without a shadow, so that rooms stay bright by day.</summary>
    Airy,

    Meadow,

    Paving,

    /// <summary>Wooden floors of rooms, as evenly bright as their walls.</summary>
    Boards,

    /// <summary>Floors of corridors and halls, as evenly bright as their walls.</summary>
    Linoleum,

    /// <summary>A window's light on the floor. It has the colour of the sun by day, and of the moon in dark rooms.</summary>
    Sunlight,

    /// <summary>A window's light that is visible only in dark rooms.</summary>
    Moonlight,

    /// <summary>The soft shade where things touch the floor.</summary>
    Footing,

    /// <summary>Flowers and tufts, without a shadow. Maps show them only to near viewers.</summary>
    Small,

    /// <summary>Walls and ceilings of rooms. They are evenly bright unless the rooms are dark.</summary>
    Inner,

    /// <summary>Lamps on ceilings. They are dim while the rooms are dark.</summary>
    Bulb,

    /// <summary>A window seen from outside. From inside it is transparent.</summary>
    Pane,

    LitPane,

    Glow,

    Glass,

    /// <summary>Reflections on clear glass, as strong as the colour's opacity.</summary>
    Glint,

    Water,

    /// <summary>Surfaces that take the colour and pattern of the player's choice.</summary>
    Painted,
}
