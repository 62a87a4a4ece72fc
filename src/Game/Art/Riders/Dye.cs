namespace Dova.Art.Riders;

/// <summary>Garments are sculpted without colours: each part only says which of its piece's, or its wearer's, it takes.</summary>
public enum Dye { Main = 1, Shade, Trim, Accent, Sole, Glove, Visor, Skin, SkinShade, Lips, Hair, Iris, Mouth, White, Dark, Black }
