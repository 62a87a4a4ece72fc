namespace Dova.Customization;

/// <summary>The slots of a rider's outfit. Saves hold the names.</summary>
public enum WardrobeItemType : byte { Shoes, Bottom, Top, Head, FaceMask, FaceDetail, Suite, Body }
