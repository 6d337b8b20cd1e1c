namespace TobHelper;

/// <summary>The player wants to keep a copy of the farm in an account.</summary>
public readonly record struct ShowSaveProgressPopupSignal;

/// <summary>The player wants to delete the account, and is first told what that means.</summary>
public readonly record struct ShowAccountDeleteInfoPopupSignal;

/// <summary>He knows what it means, and has to confirm it.</summary>
public readonly record struct ShowAccountDeleteSurePopupSignal;

/// <summary>He has confirmed it, and can still change his mind.</summary>
public readonly record struct ShowAccountDeleteBackPopupSignal;

/// <summary>The next start plays another farm.</summary>
public readonly record struct ShowAccountChangedPopupSignal;
