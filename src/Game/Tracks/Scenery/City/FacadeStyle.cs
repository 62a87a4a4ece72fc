namespace Dova.World;

/// <summary>Window patterns understood by facade.frag.</summary>
public enum FacadeStyle
{
    Punched = 0,
    Ribbon = 1,
    Curtain = 2,
    Tall = 3,
    Shop = 4,
}
