namespace Brimlo.Internal;

/// <summary>How far the SDK's start has come. Only <see cref="Done"/> counts as initialised.</summary>
public enum EInitState { None, Platform, RemoteConfig, Consent, IDFA, Gdpr, Done }
