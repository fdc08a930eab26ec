namespace Kobura.Game.Npc;

[Flags]
public enum Nature
{
    None = 0,
    Student = 1,
    Teacher = 2,

    /// <summary>A shopkeeper.</summary>
    Keeper = 4,

    /// <summary>A person from the town with errands to run.</summary>
    Passer = 8,

    Animal = 16,
    Monster = 32,

    People = Student | Teacher | Keeper | Passer,
}
