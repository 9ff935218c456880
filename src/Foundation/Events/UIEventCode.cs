namespace BobbleRally;

/// <summary>What screens tell each other, and what the race tells them. In brackets: what comes with it.</summary>
[GameEventEnum]
public enum UIEventCode
{
    None = -1,

    /// <summary>For the screen on top (anything).</summary>
    Screen_RefreshContent,

    // A screen's animations begin and end (the screen).
    Screen_WillTransitionIn,
    Screen_WillTransitionOut,
    Screen_HasTransitionedIn,
    Screen_HasTransitionedOut,

    /// <summary>(the popup)</summary>
    Popup_Closed,

    /// <summary>(bool)</summary>
    TopBar_Show,

    /// <summary>(the tab)</summary>
    TopBar_ShowTabButtons,
    TopBar_ShowBackButton,
    TopBar_EnableBackButton,
    TopBar_ShowStuntButton,
    TopBar_EnableStuntButton,
    TopBar_ShowAdvertButton,
    TopBar_EnableAdvertButton,
    TopBar_ShowGiftButton,
    TopBar_EnableGiftButton,
    TopBar_ChangeGiftButtonState,
    TopBar_AllowEnableGiftButton,
    TopBar_ShowStoreButton,
    TopBar_EnableStoreButton,
    TopBar_ShowCurrencyHolder,
    TopBar_DisableAll,
    TopBar_EnableAll,
    TopBar_EnableTabButton,
    TopBar_UpdateStarCount,
    TopBar_SwitchTabClicked,

    ToggleRecordButton,
    ToggleBroadcastButton,

    /// <summary>(the vehicle whose coins to show)</summary>
    SwitchVehicleCoinColour,

    /// <summary>(the vehicle that was bought)</summary>
    ItemPurchased,

    /// <summary>(bool)</summary>
    ShowPGSButton,

    /// <summary>(the panel's scene object)</summary>
    SelectMapPanel,

    /// <summary>(the pickup's data)</summary>
    PickupCollected,
    ShowHudMessage,

    // A text that names the stunt comes with the first two.
    StuntStart,
    StuntEnd,
    StuntAirStart,
    StuntAirEnd,

    TopBar_DisableAllButBack,
    TopBar_AnimateStuntButton,

    /// <summary>(the panel's scene object)</summary>
    SelectSetPanel,
}
