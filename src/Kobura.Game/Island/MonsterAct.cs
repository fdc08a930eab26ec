namespace Kobura.Game.Island;

/// <summary>The values up to Run follow from the monster's speed. Each of the others is a single movement.</summary>
public enum MonsterAct
{
    Idle, Walk, Run, GetUp, Stunned, Attack1, Attack2, Attack3, Damage1, Damage2, Die,
}
